/** Codes that lead a guest into the box's Wi-Fi and to the picture there. */
export interface Wlanteilen {
  zeigen: boolean;
  online: boolean;
  /** Pictures that wait for the internet. */
  wartend: number;
  lokal: string;
  ssid?: string;
  wlanQr?: string;
}
