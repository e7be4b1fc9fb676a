import { field, filter, hookApi } from '../define';

type Texts = Readonly<Record<string, unknown>>;

/** The app doesn't read these. */
export const createTranslationApi = () =>
  hookApi(
    { translationsFilter: filter<(texts: Texts) => Texts>() },
    { customTranslations: field<Texts[]>([]) },
    api => ({
      addCustomTranslations(texts: Texts) {
        api.customTranslations.push(texts);
      },
    }),
  );
