/** Where the box keeps everything; told to the operator alone. */
export interface Datenordner {
  ordner: string;
}

export const DATENORDNER_HILFE =
  'Eine Kopie dieses Ordners sichert alles, wenn sie die Zeiten der Dateien behält. An derselben Stelle eines anderen Computers zieht die Box damit um.';
