/*
 * Wraps a component so that a change of its `purchaseError` prop to a new error raises an alert.
 * The wrapped component still gets all its props, the error included.
 */
import { type ComponentType, useEffect, useRef } from 'react';

import type { Translate } from '@/common/text';
import { dialogs } from '@/platform/dialogs';

interface Props {
  purchaseError?: unknown;
  t: Translate;
}

/**
 * Expects a truthy error, since reading `message` of null would throw.
 */
const messageOf = (error: unknown) => (error as { message?: string }).message || String(error);

/** Tells of each purchase that fails while the component is there. */
export function purchaseDialogHOC<P extends Props>(Component: ComponentType<P>): ComponentType<P> {
  return function PurchaseDialog(props: P) {
    const { purchaseError, t } = props;
    // Starts with the error of the first render, so one that was already there when the component
    // mounted isn't told.
    const last = useRef(purchaseError);
    useEffect(() => {
      // A new `t` runs the effect as well; without this check the same error would be told again.
      if (last.current === purchaseError) return;
      // Cleared errors are remembered too, so the same error after a null raises a new alert.
      last.current = purchaseError;
      if (purchaseError) dialogs.alert(t('inAppPurchases:purchaseErrorTitle'), messageOf(purchaseError));
    }, [purchaseError, t]);
    return <Component {...props} />;
  };
}
