import { i18n } from './i18n';

/** A name in the middle of a text: "Enter group name". German nouns keep their capitals, in French it stands alone. */
export const withinSentence = (name: string): string =>
  /^(de|fr)/.test(i18n.language) ? name : name.toLowerCase();
