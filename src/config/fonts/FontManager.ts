import { fromPhp } from '@/common/records';
import { fonts as platformFonts } from '@/platform/fonts';
import { http } from '@/platform/http';
import type { SettingsRecord } from '@/records/settings';

import type { FontFileEntry, Typography } from '../build/types';
import { storagePrefix } from '../languages/LanguageManager';
import { StorageManager } from '../storage';
import { defaultFamilyCheck, type TypographyName } from './typographies';

type FontData = Record<string, string>; // font files by name, as base64 text
type FontStyle = { fontFamily?: string; fontWeight: string };
type Families = Map<string, readonly FontFileEntry[]>;

const cacheKey = () => `${storagePrefix()}:fontdata`;
const isBase64 = (text: unknown): text is string =>
  typeof text === 'string' && text.length > 100 && /^[A-Za-z\d+/=\s]+$/.test(text);

/** An error page or a hotel's sign-in page is no font: only base64 text counts. */
async function download({ base64: address }: FontFileEntry): Promise<string> {
  const { data } = await http.send({ method: 'get', url: address });
  if (!isBase64(data)) throw new Error('The font address answered something else than a font.');
  return data.trim();
}

/** Fonts of the site's branding: downloads them once, registers them, and measures what they do to lines. */
export class FontManager {
  /** Holds data only while somebody works with it: fonts are large. */
  static fontData: FontData = {};

  private static readers = 0;

  /** Points by which headers and buttons grow with the fonts in use. */
  static fontHeaderHeightAdjustments: Record<TypographyName, number> = {
    bodyText: 0,
    appHeaderTitle: 0,
    appHeadings: 0,
    appTabBar: 0,
    appMenus: 0,
  };

  static createFontStyles = (family: string, { weight }: { weight: number }): FontStyle => ({
    fontFamily: defaultFamilyCheck(family),
    fontWeight: String(weight),
  });

  static applyFontHeightAdjustment(value: number, role: TypographyName = 'appHeaderTitle', factor = 1) {
    return value + (FontManager.fontHeaderHeightAdjustments[role] ?? 0) * factor;
  }

  static async loadFontDataFromCache(): Promise<void> {
    try {
      const text = await StorageManager.getItem(cacheKey());
      if (text) FontManager.fontData = JSON.parse(text) as FontData;
    } catch {
      // What was loaded before serves on.
    }
  }

  /** For pages, which know nothing of the app's fonts: the data is there while `read` runs. */
  static async withFontData<T>(read: () => T): Promise<T> {
    FontManager.readers += 1;
    try {
      await FontManager.loadFontDataFromCache();
      return read();
    } finally {
      FontManager.readers -= 1;
      if (FontManager.readers === 0) FontManager.releaseFontData();
    }
  }

  async retrieveFontData(): Promise<FontData> {
    try {
      return (JSON.parse((await StorageManager.getItem(cacheKey())) ?? '{}') ?? {}) as FontData;
    } catch {
      return {};
    }
  }

  cacheFontData(data: FontData): Promise<void> {
    return StorageManager.setItem(cacheKey(), JSON.stringify(data)).catch(() => undefined);
  }

  removeFontData(): Promise<void> {
    return StorageManager.removeItem(cacheKey()).catch(() => undefined);
  }

  /** Empties it in place: whoever shows text with it may still hold the record. */
  static releaseFontData() {
    for (const name of Object.keys(FontManager.fontData)) delete FontManager.fontData[name];
  }

  /** Families without files become "Default" in the settings themselves, which are given back. */
  async loadFonts<S extends Partial<SettingsRecord>>(settings: S): Promise<S> {
    const { branding } = settings;
    if (!branding?.styles || !branding.fonts) return settings;
    const typography = Object.entries(fromPhp(branding.styles.typography)) as [TypographyName, Typography][];
    const offered: Families = new Map(
      Object.entries(fromPhp(branding.fonts) as Record<string, readonly FontFileEntry[]>),
    );
    const used: Families = new Map();
    for (const [, { family }] of typography) {
      const files = offered.get(family) ?? [];
      if (files.length > 0) used.set(family, files);
    }
    branding.styles.typography = Object.fromEntries(
      typography.map(([role, entry]) => [
        role,
        used.has(entry.family) ? entry : { ...entry, family: 'Default' },
      ]),
    );
    const registered = await this.registerFiles(used);
    const faces = [...used].map(([family, files]) => [
      family,
      files.map(file => ({ ...file, name: registered.get(file.name) })),
    ]);
    FontManager.createFontStyles = platformFonts.registry(
      Object.fromEntries(faces) as Parameters<typeof platformFonts.registry>[0],
    );
    FontManager.releaseFontData();
    this.measure(typography, used);
    return settings;
  }

  /** Registered names by the files' names. A file that fails is left out, the others go on. */
  private async registerFiles(families: Families): Promise<Map<string, string>> {
    const cached = await this.retrieveFontData();
    const fresh: FontData = {};
    const registered = new Map<string, string>();
    for (const [family, files] of families)
      for (const file of files) {
        try {
          const data = cached[file.name] || (fresh[file.name] = await download(file));
          const names = await platformFonts.register({ data, name: file.name, type: file.ext, family });
          for (const name of names) registered.set(name.split('_')[0] ?? name, name);
        } catch {
          // This face is drawn in the phone's own font.
        }
      }
    if (Object.keys(fresh).length > 0) await this.cacheFontData({ ...cached, ...fresh });
    return registered;
  }

  /** Nobody waits for it: styles made later see the new heights. */
  private measure(typography: readonly [TypographyName, Typography][], families: Families) {
    for (const [role, { scale, family }] of typography) {
      if (typeof scale !== 'number') continue;
      const share = role === 'appHeaderTitle' ? 1 : 0.3;
      const height = platformFonts.measure('g', 30, families.get(family)?.[0]?.name);
      Promise.all([height, platformFonts.scale()]).then(
        ([measured, ofMember]) => {
          FontManager.fontHeaderHeightAdjustments = {
            ...FontManager.fontHeaderHeightAdjustments,
            [role]: (((ofMember * scale) / 100) * measured - 36) * share,
          };
        },
        () => undefined,
      );
    }
  }
}
