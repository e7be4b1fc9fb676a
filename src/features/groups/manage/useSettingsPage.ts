/*
 * Holds one settings page as editable fields, along with its loading and failure state. Nothing is
 * fetched until the caller runs load, which stores the fields and also returns them.
 */
import { useCallback, useState } from 'react';

import { getApi } from '@/api/getApi';
import { messageToShow } from '@/common/errors';
import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import type { FormFieldRecord } from '@/records/common';
import { useAppStore } from '@/store/hooks';
import { useLatest } from '@/ui/sharedHooks/useLatest';
import { tell } from '@/ui/toasts/tell';

/** A page of a group's settings, made by the site as a list of fields. It is asked for anew each time. */
export function useSettingsPage(groupId: Id, nav: string, given?: readonly FormFieldRecord[]) {
  const store = useAppStore();
  const isGiven = useLatest(given !== undefined);
  const [fields, setFields] = useState(given);
  const [isLoading, setLoading] = useState(false);
  const [hasFailed, setFailed] = useState(false);
  const load = useCallback(async () => {
    // Fields handed in by the caller are used as they are. The undefined returned here is the same
    // as after a failure.
    if (isGiven.current) return undefined;
    setLoading(true);
    setFailed(false);
    try {
      const newest = await getApi(store.getState().config).groupsSettings(groupId, nav).promise;
      setFields(newest);
      return newest;
    } catch (error) {
      setFailed(true);
      tell(messageToShow(error, t), 'error');
      return undefined;
    } finally {
      setLoading(false);
    }
  }, [store, isGiven, groupId, nav]);
  // A failed reload keeps the earlier fields, so the page counts as missing only when there is
  // nothing to show.
  return { fields, setFields, isLoading, load, isMissing: hasFailed && !fields };
}
