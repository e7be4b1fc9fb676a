import type { ComponentType } from 'react';

import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { useAppSelector } from '@/store/hooks';
import { Features, isFeatureEnabled } from '@/store/site/features';

/** Where the site sells nothing in its app, a customer's message may stand in place of the component. */
export function purchasesAreDisabledHOC<P extends object>(Component: ComponentType<P>): ComponentType<P> {
  return function PurchasesAreDisabled(props: P) {
    const isSelling = useAppSelector(isFeatureEnabled)(Features.IN_APP_PURCHASES);
    if (isSelling) return <Component {...props} />;
    const { IAPDisabledMessageComponent: Custom } = getExternalCodeSetup().inappProductsHooksApi;
    return <HookComponent {...props} Custom={Custom} />;
  };
}
