import { i18n } from './i18n';

/** A name as it stands within a sentence: "Enter group name". German keeps the capitals of its nouns. */
export const withinSentence = (name = ''): string =>
  i18n.language.startsWith('de') ? name : name.toLowerCase();
