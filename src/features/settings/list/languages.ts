import { buildConfig } from '@/config/build/buildConfig';
import { isTestApp } from '@/config/build/predicates';
import { changeLanguage, t } from '@/config/languages/i18n';
import { getLanguageLayoutManager } from '@/config/languages/LanguageLayoutManager';
import { getLanguageManager } from '@/config/languages/LanguageManager';
import { dialogs } from '@/platform/dialogs';
import { languages } from '@/platform/languages';
import { lifecycle } from '@/platform/lifecycle';
import type { SettingsRecord } from '@/records/settings';
import type { Thunk } from '@/store/epic';
import { setAppLanguage } from '@/store/site/settings';

type Sent = NonNullable<SettingsRecord['app_languages_config']>['app_active_languages'];
type SiteLanguages = Readonly<Record<string, { name: string; is_wp_default?: boolean }>>;

export interface LanguageChoice {
  code: string;
  name: string;
  isDefault: boolean; // of the site
}

/** The site's languages by its codes for them. */
export const siteLanguages = (sent: Sent): SiteLanguages => Object.fromEntries(Object.entries(sent ?? {}));

/** A published app offers the languages that it was built with, a test app those of its site. */
export function languageChoices(active: SiteLanguages): LanguageChoice[] {
  const ofSite = Object.entries(active).map(([code, language]) => ({ ...language, code }));
  const ofBuild = isTestApp() ? undefined : buildConfig.supported_languages;
  return (ofBuild ? Object.values(ofBuild) : ofSite).map(({ code, name }) => ({
    code,
    name,
    isDefault: Boolean(active[code]?.is_wp_default),
  }));
}

/** Texts and menu come anew in the language. Another reading direction needs a new start. */
export const switchLanguage =
  (code: string): Thunk<Promise<void>> =>
  async dispatch => {
    if (!(await getLanguageManager().setLanguage(code))) {
      dialogs.alert(t('common:errorAlertTitle'), t('common:disk_full'));
      return;
    }
    const layout = getLanguageLayoutManager();
    const wasRTL = languages.isRTL();
    const isRTL = await layout.reset(layout.isLanguageRTL(code));
    await changeLanguage(code);
    if (isRTL === wasRTL) dispatch(setAppLanguage(code, true));
    else await lifecycle.restart();
  };
