import { field, hookApi } from '../define';

interface ShakeMenuItem {
  title: string;
  onPress?(): void;
}

/** The menu that opens when the phone is shaken. */
export const createShakeManagerApi = () =>
  hookApi({}, { menuItems: field<readonly ShakeMenuItem[]>([]) }, api => ({
    /** Replaces the items of an earlier call. */
    addMenuItems: (items: readonly ShakeMenuItem[]) => (api.menuItems = items),
  }));
