import { device } from '@/platform/device';
import { languages } from '@/platform/languages';
import type { DeviceLanguage } from '@/platform/languages/types';

import { buildConfig } from '../build/buildConfig';
import type { LanguageEntry } from '../build/types';
import { StorageManager } from '../storage';
import { i18nLanguageCodeMap, i18nLanguageCodeMapInverted, toI18nFormat } from './codes';

/** Start of the keys under which language, direction and fonts are kept. */
export const storagePrefix = () => (device.os === 'ios' ? buildConfig.bundleid : buildConfig.package_name);

const onlyEnglish: Readonly<Record<string, LanguageEntry>> = {
  en: { name: 'English', code: 'en', is_default: true },
};

/** Ways to write a language of the phone, the most exact one first. */
function candidatesOf({ languageCode, scriptCode, languageTag }: DeviceLanguage): string[] {
  const code = languageCode.toLowerCase();
  return [
    languageTag.includes('-') ? languageTag.toLowerCase() : undefined,
    scriptCode && `${code}-${scriptCode}`.toLowerCase(),
    code,
    i18nLanguageCodeMap[code],
    i18nLanguageCodeMapInverted[code],
  ].filter((candidate): candidate is string => Boolean(candidate));
}

/** The member's language, among those that the build offers. Codes are written as the site does. */
class LanguageManager {
  readonly storageKey = `${storagePrefix()}:language`;
  readonly supportedLanguages = buildConfig.supported_languages ?? onlyEnglish;
  readonly defaultLanguage =
    Object.values(this.supportedLanguages).find(entry => entry.is_default)?.code ?? 'en';

  getDeviceLanguage(): string {
    for (const candidate of languages.preferred().flatMap(candidatesOf)) {
      const code = this.findSupported(candidate);
      if (code) return code;
    }
    return 'en';
  }

  /** At the start: the stored one, else the phone's when the build offers it, else the default. */
  async initializeLanguage(): Promise<string> {
    try {
      const stored = await StorageManager.getItem(this.storageKey);
      if (stored) return stored;
      const ofPhone = this.getDeviceLanguage();
      const language = this.isLanguageSupported(ofPhone) ? ofPhone : this.defaultLanguage;
      StorageManager.secureItem(this.storageKey, language);
      return language;
    } catch {
      return this.defaultLanguage;
    }
  }

  /** Tells whether the next start speaks it; else the language stays what it was. */
  async setLanguage(code: string): Promise<boolean> {
    try {
      return await StorageManager.secureChoice(this.storageKey, code);
    } catch {
      return false;
    }
  }

  async getCurrentLanguage(): Promise<string> {
    const stored = await StorageManager.getItem(this.storageKey).catch(() => null);
    return stored || this.defaultLanguage;
  }

  getDefaultLanguage() {
    return this.defaultLanguage;
  }

  getSupportedLanguages() {
    return this.supportedLanguages;
  }

  /** The build's own code for a language: WordPress writes "pt_BR" what phones call "pt-BR". */
  findSupported(code?: string | null): string | undefined {
    if (!code) return undefined;
    const spell = (each: string) => toI18nFormat(each).toLowerCase();
    const wanted = spell(code);
    return Object.values(this.supportedLanguages).find(entry => spell(entry.code) === wanted)?.code;
  }

  isLanguageSupported(code?: string | null): boolean {
    return this.findSupported(code) !== undefined;
  }
}

let manager: LanguageManager | undefined;
export const getLanguageManager = () => (manager ??= new LanguageManager());
export const isLanguageSupported = (code?: string | null) => getLanguageManager().isLanguageSupported(code);
