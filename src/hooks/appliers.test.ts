import { render } from '@testing-library/react';
import { type ComponentType, createElement } from 'react';
import { of } from 'rxjs';

import type { Epic } from '@/store/epic';
import type { Reducer } from '@/store/reducerMap';

import { createCssApi } from './apis/cssApi';
import { createNavigationApi } from './apis/navigationApi';
import { createReduxApi } from './apis/reduxApi';
import { configureEpics, configureGlobalStyle, configureReducers, configureRouteMap } from './appliers';
import type { ExternalCodeSetup } from './registry';

const setUp = () => {
  const apis = { reduxApi: createReduxApi(), navigationApi: createNavigationApi(), cssApi: createCssApi() };
  return apis as unknown as ExternalCodeSetup;
};
const component = (name: string) => () => name;

describe('reducers and epics', () => {
  const reducer =
    (value: string): Reducer =>
    () =>
      value;
  const run = (table: Readonly<Record<string, Reducer>>) =>
    Object.entries(table).map(([name, reduce]) => `${name}: ${String(reduce(undefined, { type: '' }))}`);

  test('are wrapped in place; new ones win over wrappers and come last', () => {
    const app = setUp();
    const builtIn = { auth: reducer('auth'), blog: reducer('blog'), user: reducer('user') };
    app.reduxApi.wrapReducer(
      'auth',
      inner => (state, action) => `wrapped ${String(inner(state, action))}` as never,
    );
    app.reduxApi.wrapReducer('blog', inner => inner);
    app.reduxApi.wrapReducer('unknown', inner => inner);
    app.reduxApi.addReducer('shop', reducer('shop'));
    app.reduxApi.addReducer('blog', reducer('own'));
    expect(run(configureReducers(builtIn, app))).toEqual([
      'auth: wrapped auth',
      'blog: own',
      'user: user',
      'shop: shop',
    ]);
    expect(run(builtIn)).toEqual(['auth: auth', 'blog: blog', 'user: user']);
  });

  test('that can’t begin are left out', () => {
    const logged = jest.spyOn(console, 'error').mockImplementation(() => undefined);
    const app = setUp();
    const fail = () => {
      throw new Error('No tides');
    };
    app.reduxApi.wrapReducer('auth', fail);
    app.reduxApi.wrapReducer('blog', () => fail);
    app.reduxApi.wrapReducer('user', () => () => undefined as never);
    app.reduxApi.addReducer('tides', () => fail());
    app.reduxApi.addReducer('shop', reducer('shop'));
    const builtIn = { auth: reducer('auth'), blog: reducer('blog'), user: reducer('user') };
    expect(run(configureReducers(builtIn, app))).toEqual([
      'auth: auth',
      'blog: blog',
      'user: user',
      'shop: shop',
    ]);
    logged.mockRestore();
  });

  test('epics follow the same rules', () => {
    const app = setUp();
    const giving =
      (type: string): Epic =>
      () =>
        of({ type });
    const old = giving('old');
    app.reduxApi.addEpic('shop', giving('added'));
    app.reduxApi.wrapEpic('login', inner => (inner === old ? giving('wrapped') : inner));
    app.reduxApi.wrapEpic('logout', inner => inner);
    const given: unknown[] = [];
    for (const [name, epic] of Object.entries(configureEpics({ login: old, logout: old }, app)))
      epic(of(), {} as never, {} as never).subscribe(action => given.push([name, action]));
    expect(given).toEqual([
      ['login', { type: 'wrapped' }],
      ['logout', { type: 'old' }],
      ['shop', { type: 'added' }],
    ]);
  });
});

describe('routes', () => {
  const routes = {
    Blog: { screen: component('Blog'), options: { title: 'News' } },
    About: { screen: component('About') },
  };
  const [Shop, Cart, Other] = [component('Shop'), component('Cart'), component('Other')];

  test('take over what the route of their name has; later ones see earlier ones', () => {
    const { navigationApi, ...app } = setUp();
    navigationApi.addNavigationRoute('Shop', 'Blog', Shop, 'All');
    navigationApi.addNavigationRoute('Cart', 'Shop', Cart, 'All');
    navigationApi.addNavigationRoute('Elsewhere', 'Blog', Other, 'Main');
    navigationApi.addNavigationRoute('Nowhere', 'Blog', Other, 'Drawer');
    const result = configureRouteMap({ ...app, navigationApi }, 'All')(routes);
    expect(Object.entries(result)).toEqual([
      ['Blog', routes.Blog],
      ['About', routes.About],
      ['Shop', { screen: Shop, options: { title: 'News' }, routeName: 'Blog' }],
      ['Cart', { screen: Cart, options: { title: 'News' }, routeName: 'Shop' }],
    ]);
  });

  test('replaced screens keep the rest, added ones included; unknown names and missing screens do nothing', () => {
    const app = setUp();
    app.navigationApi.addNavigationRoute('Shop', 'Shop', Shop, 'All');
    for (const name of ['Shop', 'Blog', 'Unknown']) app.navigationApi.replaceScreenComponent(name, Other);
    const logged = jest.spyOn(console, 'error').mockImplementation(() => undefined);
    app.navigationApi.replaceScreenComponent('About', undefined as never);
    app.navigationApi.addNavigationRoute('About', 'About', undefined as never, 'All');
    expect(logged).toHaveBeenCalledTimes(2);
    logged.mockRestore();
    const result = configureRouteMap(app, 'All')(routes);
    expect(result).toEqual({
      Blog: { screen: expect.any(Function), options: { title: 'News' } },
      About: routes.About,
      Shop: { screen: expect.any(Function), routeName: 'Shop' },
    });
    for (const name of ['Blog', 'Shop']) {
      const Screen = result[name]?.screen as ComponentType;
      expect(render(createElement(Screen)).container.textContent).toBe('Other');
    }
    expect(configureRouteMap(app, 'Auth')({})).toEqual({});
  });
});

test('styles lie over those of their name, or take their place', () => {
  const app = setUp();
  const old = { color: 'black' };
  app.cssApi.addGlobalStyle('title', { opacity: 0.1 });
  app.cssApi.addGlobalStyle('title', colors => ({ color: colors.primaryColor }));
  app.cssApi.addGlobalStyle('text', { opacity: 0.5 }, true);
  app.cssApi.addGlobalStyle('price', { opacity: 1 });
  expect(configureGlobalStyle(app)({ title: old, text: old, link: old }, { primaryColor: 'red' })).toEqual({
    title: [old, { color: 'red' }],
    text: { opacity: 0.5 },
    link: old,
    price: { opacity: 1 },
  });
});
