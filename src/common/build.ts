/** Bundled for release. Whether the build record is one for testers is another question. */
export const isProductionBuild = (): boolean => !__DEV__;
