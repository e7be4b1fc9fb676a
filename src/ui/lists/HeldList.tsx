import { AppList, type AppListProps } from './AppList';
import { listParts } from './listParts';

const noReactions = () => ({ reactonsState: false });

/** A list that holds still while a member chooses a reaction. */
export function HeldList<T>(props: AppListProps<T>) {
  const { reactonsState } = (listParts.useReactonsVisible ?? noReactions)();
  return <AppList {...props} scrollEnabled={!reactonsState && props.scrollEnabled !== false} />;
}
