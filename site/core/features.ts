/*
 * Loads the feature modules from disk, sorts them by what they depend on, and builds the table of
 * routes that `findRoute` searches. All of this happens once, while the module loads, so a missing
 * dependency, a circle or two handlers for one route stop the program at import and not at a
 * request. Page links take a side path: they are pushed into the `addresses` array shared with
 * links.ts.
 */
import { existsSync, readdirSync } from 'node:fs';
import { join } from 'node:path';

import { addresses } from './links';
import { type Match, matcher, rank } from './paths';
import type { Feature, Handler, Method, Routes, Who } from './types';

/**
 * Every folder of features/ that holds a feature.ts; there is no list to edit. Read while this module loads:
 * Jest compiles the files of an environment only until then.
 */
function readFeatures(): Feature[] {
  const folder = join(__dirname, '..', 'features');
  // Sorted, so that features without a dependency between them come in the same order on every
  // machine.
  const files = readdirSync(folder)
    .sort()
    .map(name => join(folder, name, 'feature.ts'))
    .filter(file => existsSync(file));
  return files.map(file => (require(file) as { feature: Feature }).feature);
}

/** Each feature after those that its seeds build on. */
function inOrder(features: readonly Feature[]): Feature[] {
  const done: Feature[] = [];
  // Goes depth first. `way` holds the names still being visited, so meeting one of them again
  // means a circle, while a feature that several others need is found in `done` and placed once.
  const visit = (feature: Feature, way: readonly string[]) => {
    if (done.includes(feature)) return;
    if (way.includes(feature.name)) throw new Error(`Features wait for each other: ${way.join(', ')}.`);
    for (const name of feature.after ?? []) {
      const earlier = features.find(each => each.name === name);
      if (!earlier) throw new Error(`Feature "${feature.name}" waits for "${name}", which does not exist.`);
      visit(earlier, [...way, feature.name]);
    }
    // Comes after the loop, so that whatever the feature waits for already stands before it.
    done.push(feature);
  };
  for (const feature of features) visit(feature, []);
  return done;
}

export type Route = { method: Method; pattern: string; who: Who; handler: Handler; match: Match };

const byRank = <T extends { pattern: string }>(rows: T[]): T[] =>
  rows.sort((a, b) => (rank(a.pattern) < rank(b.pattern) ? -1 : 1));

/**
 * A leading slash marks a path as complete: "/about" stays, "fenwix/v1/groups" becomes
 * "/wp-json/fenwix/v1/groups".
 */
export const wholePath = (path: string): string => (path.startsWith('/') ? path : `/wp-json/${path}`);

/** Fixed parts win over placeholders, whatever the order of registration. */
function readRoutes(features: readonly Feature[]): Route[] {
  const routes: Route[] = [];
  const owners = new Map<string, string>();
  const pages: { pattern: string; what: Parameters<Parameters<NonNullable<Feature['links']>>[0]>[1] }[] = [];
  for (const feature of features) {
    const register =
      (method: Method): Routes[Method] =>
      (path, who, handler) => {
        const pattern = wholePath(path);
        // Names of placeholders are dropped from the key, so "groups/:id" and "groups/:group"
        // clash under one method, as they would match the same paths.
        const key = `${method} ${pattern.replace(/:\w+/g, ':')}`;
        const owner = owners.get(key);
        if (owner) throw new Error(`"${owner}" and "${feature.name}" both answer ${key}.`);
        owners.set(key, feature.name);
        routes.push({ method, pattern, who, handler, match: matcher(pattern) });
      };
    feature.routes?.({
      get: register('get'),
      post: register('post'),
      put: register('put'),
      patch: register('patch'),
      delete: register('delete'),
    });
    // Link patterns are kept as given, without the "/wp-json/" that `wholePath` puts before
    // routes.
    feature.links?.((pattern, what) => void pages.push({ pattern, what }));
  }
  // Filled in place, because links.ts owns the array and an import cannot be assigned anew.
  addresses.push(...byRank(pages).map(({ pattern, what }) => ({ match: matcher(pattern), what })));
  return byRank(routes);
}

export const features: readonly Feature[] = inOrder(readFeatures());
const routes = readRoutes(features);

/**
 * The first match wins, so the result rests on the sorting in `readRoutes`. A path that exists
 * under another method alone gives undefined.
 */
export function findRoute(method: Method, barePath: string) {
  for (const route of routes) {
    const params = route.method === method ? route.match(barePath) : undefined;
    if (params) return { route, params };
  }
  return undefined;
}
