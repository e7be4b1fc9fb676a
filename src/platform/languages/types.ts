export interface DeviceLanguage {
  languageCode: string;
  scriptCode?: string;
  languageTag: string;
}

export interface Languages {
  preferred(): DeviceLanguage[]; // the member's first choice first
  isRTL(): boolean; // of the running app
  /** Asks for the direction; true when it differs from the running one and needs a restart to show. */
  setDirection(rtl: boolean): boolean;
}
