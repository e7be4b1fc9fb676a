/*
 * Chooses between a header registered by the customer's code and the app's own. The customer's is
 * drawn through HookComponent, which gets the props, the theme, the member and the app's header as
 * an element.
 */
import { t } from '@/config/languages/i18n';
import { HookComponent } from '@/hooks/HookComponent';
import { getHookApiByName } from '@/hooks/registry';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';

import { ActivityHeader, type ActivityHeaderProps } from './ActivityHeader';

/** Customers' code calls these without asking whether they are there. */
const ignore = () => undefined;

/** The customer's header of posts, or the app's. */
export function ActivityHeaderComponent(props: ActivityHeaderProps) {
  // Looked up at each render, so a header registered later is used from the next render on.
  const Custom = getHookApiByName('activitiesScreenApi')?.ActivityHeaderComponent;
  // CustomHeader is a component of its own so that its theme and store hooks run only when there
  // is a custom header; calling them here behind a condition would break the rules of hooks.
  return Custom ? <CustomHeader {...props} /> : <ActivityHeader {...props} />;
}

function CustomHeader(props: ActivityHeaderProps) {
  const { global, colors, tagsStyles, baseFontStyle } = useTheme();
  const user = useAppSelector(state => state.user.userObject);
  // What follows the spread wins over it, which is how the two no-ops replace missing callbacks.
  // The element in `own` costs little: ActivityHeader runs only if something places it in the
  // tree.
  return (
    <HookComponent
      {...props}
      activitiesFilter={props.activitiesFilter}
      isGroupScreen={props.isGroupScreen}
      setItemHeight={props.setItemHeight ?? ignore}
      hidePrivacy={props.hidePrivacy}
      onChangePrivacy={props.onChangePrivacy}
      showAvatar={props.showAvatar}
      renderActivityOptions={props.renderActivityOptions}
      onGroupTopicSelect={props.onGroupTopicSelect ?? ignore}
      Custom={getHookApiByName('activitiesScreenApi')?.ActivityHeaderComponent}
      own={<ActivityHeader {...props} />}
      t={t}
      lightStyle={undefined}
      user={user}
      global={global}
      colors={colors}
      tagsStyles={tagsStyles}
      baseFontStyle={baseFontStyle}
    />
  );
}
