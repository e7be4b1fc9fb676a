/** Texts of a language by "namespace.key". */
export type TranslationTable = Readonly<Record<string, string>>;
/** Tables by language code, as the site writes it. */
export type TranslationTables = Readonly<Record<string, TranslationTable>>;
