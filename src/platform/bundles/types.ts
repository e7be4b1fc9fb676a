/** Other script bundles: in test builds only, else "refused". */
export interface Bundles {
  loadBundle(url: string, assetsUrl: string, onPercent: (percent: number) => void): Promise<void>;
  resetOriginal(): Promise<void>;
}
