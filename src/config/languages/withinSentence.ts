import { i18n } from './i18n';

/** A name in the middle of a text: "Enter group name". German nouns keep their capitals. */
export const withinSentence = (name: string): string =>
  i18n.language.startsWith('de') ? name : name.toLowerCase();
