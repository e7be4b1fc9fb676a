import { requireOptionalNativeModule } from 'expo';

/** Our own small native module (`modules/phone`), for what no kit offers. Absent in old builds. */
interface PhoneModule {
  isAutoRotateOn(): Promise<boolean>;
  hideInRunningApps(isHidden: boolean): Promise<void>;
  takeLastCrash(): Promise<string | null>;
  switchBundle(path: string | null): Promise<void>; // null: back to the bundle that the app shipped with
  addFont(name: string, path: string): Promise<void>; // Android's alone
  unpack(archive: string, folder: string): Promise<void>; // a ZIP archive
}

export const phoneModule = requireOptionalNativeModule<PhoneModule>('Phone');
