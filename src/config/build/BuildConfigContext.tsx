/*
 * Hands the build record to components through React context, as a prop. Without a provider above
 * them they get the empty default, so a field may be absent.
 */
import { type ComponentType, createContext, useContext } from 'react';

import type { BuildConfig } from './types';

export const BuildConfigContext = createContext<Partial<BuildConfig>>({});

/** For components of a customer's code; the app's own import the record. */
export function withBuildConfig<P extends object>(
  Component: ComponentType<P & { buildConfig: Partial<BuildConfig> }>,
): ComponentType<P> {
  function WithBuildConfig(props: P) {
    // The prop comes after the spread, so the context's value beats one passed in by name.
    return <Component {...props} buildConfig={useContext(BuildConfigContext)} />;
  }
  WithBuildConfig.displayName = `withBuildConfig(${Component.displayName ?? (Component.name || 'Component')})`;
  return WithBuildConfig;
}
