export interface DeviceLanguage {
  languageCode: string;
  scriptCode?: string;
  languageTag: string;
}

// setDirection allows and forces it; true: differs from the running one, seen after a restart
export interface Languages {
  preferred(): DeviceLanguage[];
  isRTL(): boolean;
  setDirection(rtl: boolean): boolean;
}
