/** "22:40" */
export const uhrzeit = (zeit: number): string =>
  new Date(zeit).toLocaleTimeString('de-DE', { hour: '2-digit', minute: '2-digit' });
