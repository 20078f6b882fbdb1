import { datum } from '../../cockpit/seite/worte.ts';

/** When a box or a job was heard of last. */
export function zuletzt(zeit: string | undefined, jetzt = Date.now()): string {
  const damals = Date.parse(zeit ?? '');
  if (Number.isNaN(damals)) return 'noch nie gemeldet';
  const s = Math.max(0, Math.round((jetzt - damals) / 1000));
  if (s < 60) return `vor ${s} s`;
  if (s < 3600) return `vor ${Math.round(s / 60)} min`;
  if (s < 86_400) return `vor ${Math.round(s / 3600)} h`;
  return `am ${datum(damals)}`;
}
