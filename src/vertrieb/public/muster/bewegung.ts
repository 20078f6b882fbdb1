import '../../bewegung/public/apfel.ts';
import '../../bewegung/public/buehne.ts';
import '../../bewegung/public/dunkelkammer.ts';
import '../../bewegung/public/schau.ts';
