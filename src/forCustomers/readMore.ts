import type { Id } from '@/common/records';
import { navigateAction } from '@/navigation/navigateAction';
import type { ScreenNavigation } from '@/navigation/types';

/** Opens a post on its own screen. The same post comes back to the same screen. */
export const readMore = (navigation: Pick<ScreenNavigation, 'dispatch'>) => (id: Id) =>
  navigation.dispatch(
    navigateAction({ name: 'ActivitySingleScreen', params: { id }, key: `ActivitySingle-${id}` }),
  );
