/*
 * Builds the hook objects for requests, styles, translations, stored courses, push messages,
 * audio, purchases and modals. Each factory gives `hookApi` its starting values and a function
 * that makes the setters. A setter writes to the `api` it was given, so a value copied out earlier
 * doesn't change with it. Setters of a single value keep the last one, while translations are
 * collected and styles are kept by name.
 */
import type { RequestDecorator } from '@/api/request';
import type { BrandingStyles, Typography } from '@/config/build/types';

import { hookApi, same, slot, step } from '../define';

/** Requests to the site. */
export const createAxiosApi = () =>
  hookApi(
    {
      isClearCacheEnabled: false,
      achievementsParams: {} as Record<string, unknown>,
      customRequestDecorator: step<() => RequestDecorator>(),
    },
    api => ({
      enableClearCache() {
        api.isClearCacheEnabled = true;
      },
      setAchievementsParams: (params: Record<string, unknown>) => (api.achievementsParams = params),
      // Stores the factory without calling it, so no decorator is made at this point. A second
      // call replaces the first.
      addCustomRequestDecorator(factory: () => RequestDecorator) {
        api.customRequestDecorator = factory;
      },
    }),
  );

export type Colors = Readonly<Record<string, string | undefined>>;
/**
 * TypeScript counts a function as an `object` too, so test for a function before reading the value
 * as a style.
 */
export type StyleValue = object | ((colors: Colors) => object);

/** Colours and named styles. */
export const createCssApi = () =>
  hookApi(
    {
      newGlobalStyles: {} as Record<string, { style: StyleValue; replace?: boolean }>,
      customColors: {} as Colors,
      auth: { style: undefined } as { style?: string },
      inputColors: null as Colors | null,
      filterContentCss: (css: string, _typography: BrandingStyles['typography'] | Typography) => css,
    },
    api => ({
      addGlobalStyle(name: string, style: StyleValue, replace?: boolean) {
        // Setting "title" twice leaves the second entry alone; a `replace` given only the first
        // time is lost.
        api.newGlobalStyles[name] = { style, replace };
      },
      addCustomColors(colors: Colors) {
        api.customColors = colors;
      },
      setAuthStyle(style: string) {
        // Writes inside the `auth` object, which itself stays, whereas `customColors` is exchanged
        // whole.
        api.auth.style = style;
      },
    }),
  );

export const createTranslationApi = () =>
  hookApi({ customTranslations: [] as Record<string, string>[], translationsFilter: same }, api => ({
    addCustomTranslations(table: Record<string, string>) {
      // Tables pile up in the order of the calls; they aren't merged here, even if they share
      // keys.
      api.customTranslations.push(table);
    },
  }));

type Columns = Record<string, { type: string; nullable?: boolean; primary?: boolean }>;

/** Courses kept on the phone. */
export const createSqliteApi = () =>
  hookApi({ enabled: true, lessonEntities: (columns: Columns) => columns }, api => ({
    // `enabled` starts as true, and no setter here turns it on again.
    disableSqlite: () => (api.enabled = false),
  }));

export const createPushNotificationApi = () =>
  hookApi({ awsEnabled: false }, api => ({
    enableAwsPushNotifications() {
      api.awsEnabled = true;
    },
  }));

export const createTrackPlayerApi = () =>
  hookApi(
    {
      componentDidMount: step<() => void>(),
      componentWillUnmount: step<() => void>(),
      showAcrossScreens: false,
      musicControllerRenderer: slot(),
      musicControllerMiniRenderer: slot(),
      controllerIconRenderer: slot(),
      miniControllerMenuRenderer: slot(),
    },
    api => ({
      // Holds a single function: a second call replaces the first instead of running both.
      onComponentDidMount(run: () => void) {
        api.componentDidMount = run;
      },
      onComponentWillUnmount(run: () => void) {
        api.componentWillUnmount = run;
      },
    }),
  );

export const createInappProductsApi = () =>
  hookApi({ ProductsListComponent: slot(), IAPDisabledMessageComponent: slot() }, api => ({
    setIAPAreDisabledComponent(component: typeof api.IAPDisabledMessageComponent) {
      api.IAPDisabledMessageComponent = component;
    },
  }));

export const createModalApi = () =>
  hookApi({ modalStyle: same }, api => ({
    setModalStyle: (filter: typeof same) => (api.modalStyle = filter),
  }));
