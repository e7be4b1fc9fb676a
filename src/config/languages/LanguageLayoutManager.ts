import { languages } from '@/platform/languages';

import { StorageManager } from '../storage';
import { isRightToLeft } from './codes';
import { storagePrefix } from './LanguageManager';

/** Directions, true for right to left: in use at the last change, and set by it. */
export interface LangLayout {
  previousIsRTL?: boolean;
  currentIsRTL?: boolean;
}

/** Reading direction of the layout. A change shows after the next start. */
class LanguageLayoutManager {
  readonly storageKey = `${storagePrefix()}:langLayout`;

  isLanguageRTL(code: string): boolean {
    return isRightToLeft(code);
  }

  async reset(isRTL = false): Promise<boolean> {
    const previousIsRTL = languages.isRTL();
    languages.setDirection(isRTL);
    await this.cacheLangLayout(previousIsRTL, isRTL);
    return isRTL;
  }

  async cacheLangLayout(previousIsRTL: boolean, currentIsRTL: boolean): Promise<void> {
    const text = JSON.stringify({ previousIsRTL, currentIsRTL });
    StorageManager.secureItem(this.storageKey, text);
  }

  async getLangLayoutState(): Promise<LangLayout> {
    try {
      const text = await StorageManager.getItem(this.storageKey);
      return (JSON.parse(text ?? '{}') as LangLayout | null) ?? {};
    } catch {
      return {};
    }
  }
}

let manager: LanguageLayoutManager | undefined;
export const getLanguageLayoutManager = () => (manager ??= new LanguageLayoutManager());
