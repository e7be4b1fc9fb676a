import type { TranslationTable, TranslationTables } from '../types';
import { start as arabicStart } from './ar/start';
import { start as germanStart } from './de/start';
import { account } from './en/account';
import { activities } from './en/activities';
import { blog } from './en/blog';
import { common } from './en/common';
import { composer } from './en/composer';
import { courses } from './en/courses';
import { documents } from './en/documents';
import { forums } from './en/forums';
import { groups } from './en/groups';
import { groupScreen } from './en/groupScreen';
import { header } from './en/header';
import { home } from './en/home';
import { media } from './en/media';
import { memberpress } from './en/memberpress';
import { members } from './en/members';
import { messages } from './en/messages';
import { moderation } from './en/moderation';
import { notifications } from './en/notifications';
import { purchases } from './en/purchases';
import { quizzes } from './en/quizzes';
import { reports } from './en/reports';
import { settings } from './en/settings';
import { signIn } from './en/signIn';
import { start } from './en/start';
import { study } from './en/study';
import { toasts } from './en/toasts';
import { tutor } from './en/tutor';
import { start as frenchStart } from './fr/start';

const english: TranslationTable = {
  ...start,
  ...common,
  ...composer,
  ...signIn,
  ...activities,
  ...members,
  ...moderation,
  ...groups,
  ...groupScreen,
  ...header,
  ...home,
  ...blog,
  ...forums,
  ...messages,
  ...notifications,
  ...media,
  ...documents,
  ...courses,
  ...study,
  ...memberpress,
  ...quizzes,
  ...account,
  ...settings,
  ...reports,
  ...purchases,
  ...toasts,
  ...tutor,
};

const tables: Record<string, TranslationTable> = {
  en: english,
  en_US: english,
  ar: arabicStart,
  de: germanStart,
  fr: frenchStart,
};

/** The texts that the app ships with; the site's own are laid over them. English serves for what others lack. */
export const staticTranslations: TranslationTables = tables;

const others: Readonly<Record<string, () => Promise<{ texts: TranslationTable }>>> = {
  ar: () => import('./ar/texts'),
  de: () => import('./de/texts'),
};

/** Another language's texts join the tables when it is chosen; without a connection for them English serves. */
export async function loadTexts(code: string): Promise<TranslationTable | undefined> {
  const [base = ''] = code.split(/[-_]/);
  const load = Object.hasOwn(others, base) ? others[base] : undefined;
  const loaded = await load?.().catch(() => undefined);
  if (loaded) tables[base] = { ...tables[base], ...loaded.texts };
  return loaded?.texts;
}
