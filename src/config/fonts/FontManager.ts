import type { SettingsRecord } from '@/api/records/settings';
import { fromPhp } from '@/common/records';
import { fonts as platformFonts } from '@/platform/fonts';
import { http } from '@/platform/http';

import type { FontFileEntry, Typography } from '../build/types';
import { storagePrefix } from '../languages/LanguageManager';
import { StorageManager } from '../storage';
import { defaultFamilyCheck, Typographies, type TypographyName } from './typographies';

type FontData = Record<string, string>; // font files by name, as base64 text
type FontStyle = { fontFamily?: string; fontWeight: string };
type Families = Record<string, readonly FontFileEntry[]>;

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

  /** Families without files become "Default" in the settings themselves, which are given back. */
  async loadFonts<S extends Partial<SettingsRecord>>(settings: S): Promise<S> {
    const { branding } = settings;
    if (!branding?.styles || !branding.fonts) return settings;
    const before = { ...fromPhp(branding.styles.typography) } as Record<string, Typography>;
    const families = Object.fromEntries(
      Object.entries(fromPhp(branding.fonts) as Families).filter(([, files]) => files.length > 0),
    );
    branding.styles.typography = Object.fromEntries(
      Object.entries(before).map(([role, entry]) => [
        role,
        families[entry.family] ? entry : { ...entry, family: 'Default' },
      ]),
    );
    const used = [...new Set(Object.values(before).map(({ family }) => family))].filter(
      family => families[family],
    );
    const registered = await this.registerFiles(
      used.flatMap(family => families[family] ?? []),
      families,
    );
    const faces = used.map(family => [
      family,
      (families[family] ?? []).map(file => ({ ...file, name: registered.get(file.name) })),
    ]);
    FontManager.createFontStyles = platformFonts.registry(
      Object.fromEntries(faces) as Parameters<typeof platformFonts.registry>[0],
    );
    this.measure(before, families);
    return settings;
  }

  /** Registered names by the files' names. A file that fails is left out, the others go on. */
  private async registerFiles(files: readonly FontFileEntry[], families: Families) {
    const cached = await this.retrieveFontData();
    const fresh: FontData = {};
    const registered = new Map<string, string>();
    for (const file of files) {
      try {
        const data = cached[file.name] || (fresh[file.name] = await download(file));
        const family = Object.keys(families).find(name => families[name]?.includes(file)) ?? '';
        for (const name of await platformFonts.register({ data, name: file.name, type: file.ext, family }))
          registered.set(name.split('_')[0] ?? name, name);
      } catch {
        // This face is drawn in the phone's own font.
      }
    }
    if (Object.keys(fresh).length > 0) await this.cacheFontData({ ...cached, ...fresh });
    return registered;
  }

  private measure(typography: Record<string, Typography>, families: Families) {
    for (const role of Object.values(Typographies)) {
      const { scale, family = '' } = typography[role] ?? {};
      if (typeof scale !== 'number') continue;
      const share = role === 'appHeaderTitle' ? 1 : 0.3;
      Promise.all([platformFonts.measure('g', 30, families[family]?.[0]?.name), platformFonts.scale()]).then(
        ([height, ofMember]) => {
          FontManager.fontHeaderHeightAdjustments = {
            ...FontManager.fontHeaderHeightAdjustments,
            [role]: (((ofMember * scale) / 100) * height - 36) * share,
          };
        },
        () => undefined,
      );
    }
  }
}
