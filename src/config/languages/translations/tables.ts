import type { TranslationTable, TranslationTables } from '../types';
import { arabic } from './arabic';
import { activities } from './en/activities';
import { common } from './en/common';
import { signIn } from './en/signIn';
import { start } from './en/start';
import { toasts } from './en/toasts';
import { german } from './german';

const english: TranslationTable = { ...start, ...common, ...signIn, ...activities, ...toasts };

/** The texts that the app ships with; the site's own are laid over them. English serves for what others lack. */
export const staticTranslations: TranslationTables = {
  en: english,
  en_US: english,
  de: german,
  ar: arabic,
};
