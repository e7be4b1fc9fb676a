import { getLanguageLayoutManager, type LangLayout } from '@/config/languages/LanguageLayoutManager';

/** Reading directions of the layout, before and since its last change; empty without one. */
export const retrieveLangLayoutFromCache = (): Promise<LangLayout> =>
  getLanguageLayoutManager().getLangLayoutState();
