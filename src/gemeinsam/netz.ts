const EIGENES_NETZ =
  /^(::1$|127\.|10\.|192\.168\.|169\.254\.|172\.(1[6-9]|2\d|3[01])\.|f[cd][\da-f]{2}:|fe80:)/i;

/** Whether an IP address belongs to the network that its computer is in, and to no other. */
export const istEigenesNetz = (ip: string): boolean =>
  EIGENES_NETZ.test(ip.replace(/^::ffff:/i, ''));
