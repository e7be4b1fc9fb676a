/*
 * Draws activities as pressable rows and wraps them as a block whose records come through a
 * selector. The wrapper supplies data and loading state, widgetInputs picks the widget's inputs
 * from the block's props, and the frame takes the title, the icon and the way to see more. The
 * registry can supply the customer's own version of the whole widget, its title, its icon and the
 * content of a row. A row opens its single activity by id, while the press for all is left to a
 * handler that the block binds.
 */
import { StyleSheet, View } from 'react-native';

import { GUTTER } from '@/config/theme/dimensions';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { ActivityHeader, type ActivityHeaderProps } from '@/kits/posts/components/header/ActivityHeader';
import { spokenText } from '@/kits/posts/components/item/spokenItem';
import type { ActivityWithComments } from '@/kits/posts/records';
import { useToViewModel } from '@/kits/posts/rows/useToViewModel';
import { openActivitiesScreen } from '@/navigation/links/shortcuts';
import { useLinking } from '@/navigation/links/useLinking';
import { navigateAction } from '@/navigation/navigateAction';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';

import { createBlockActivitiesSelector } from '../data/widgetSelectors';
import { blockWidgetHOC } from './blockWidgetHOC';
import { WidgetFrame } from './WidgetFrame';
import { type DataWidgetInputs, widgetInputs } from './widgetInputs';

interface Props extends DataWidgetInputs {
  /**
   * Left out, it counts as an empty list, and the frame is told so through isEmpty.
   */
  activities?: readonly ActivityWithComments[];
  onActivitiesSeeAllClick(): void;
}

/**
 * Stands outside the component to be the same function at each render; as a component type, a new
 * function each time would make React mount the row's content anew.
 */
const renderHeader = (props: ActivityHeaderProps) => <ActivityHeader {...props} />;

/** What has happened, in a line each. */
export function ActivitiesWidget({ activities = [], onActivitiesSeeAllClick, ...inputs }: Props) {
  const { t, navigation, bgColor, parentStyle } = inputs;
  const { global, colors } = useTheme();
  const user = useAppSelector(state => state.user.userObject);
  const toViewModel = useToViewModel(navigation, { isProfileList: true });
  const { attemptDeepLink } = useLinking(navigation);
  const { appPagesHooksApi, screenHooksApi } = getExternalCodeSetup();
  return (
    <WidgetFrame
      {...inputs}
      kind="rows"
      records={{ activities }}
      isEmpty={activities.length === 0}
      Title={appPagesHooksApi.ActivitiesWidgetTitle}
      renderIcon={screenHooksApi.activitiesWidgetIconRenderer}
      seeMoreLabel={t('home:seeAllActivities')}
      onSeeMore={onActivitiesSeeAllClick}
    >
      {activities.map((record, index) => {
        // Only rows with another one below them get the line under their texts: of three
        // activities, those at index 0 and 1.
        const isLast = index === activities.length - 1;
        // Made once for each row and used twice, so that what a screen reader says and what the
        // header shows come from the same values.
        const item = toViewModel(record);
        return (
          <AppTouchableOpacity
            key={record.id}
            activeOpacity={1}
            role="link"
            accessibilityLabel={spokenText(item)}
            onPress={() =>
              navigation.dispatch(navigateAction({ name: 'ActivitySingleScreen', params: { id: record.id } }))
            }
            style={[styles.item, { backgroundColor: bgColor }]}
          >
            <HookComponent
              Custom={appPagesHooksApi.ActivitiesItemWidgetComponent}
              Default={renderHeader}
              item={item}
              user={user}
              t={t}
              global={global}
              colors={colors}
              attemptDeepLink={attemptDeepLink}
              hidePrivacy
              showAvatar
              avatarSize={50}
              textColor={parentStyle?.textColor}
              contentWrapperStyle={[styles.texts, !isLast && global.bottomBorder]}
              style={styles.firstRow}
            />
          </AppTouchableOpacity>
        );
      })}
    </WidgetFrame>
  );
}

export const ActivitiesBlockComponent = blockWidgetHOC({
  createDataSelector: createBlockActivitiesSelector,
  // The key chosen here is the one read as data.activities below; the two must change together.
  dataMapper: activities => ({ activities }),
})(({ data, isDataLoading, ...props }) => (
  <View style={props.norvelWrapStyle}>
    <HookComponent
      Custom={getExternalCodeSetup().appPagesHooksApi.ActivitiesWidgetComponent}
      Default={ActivitiesWidget}
      {...widgetInputs(props)}
      activities={data.activities}
      isDataLoading={isDataLoading}
      onActivitiesSeeAllClick={() => openActivitiesScreen(props.navigation)}
    />
  </View>
));

/**
 * The texts take at least 60 points, their padding included, so even a short one is no lower than
 * the picture of 50.
 */
const styles = StyleSheet.create({
  item: { width: '100%', paddingHorizontal: GUTTER },
  texts: { justifyContent: 'flex-start', minHeight: 60, paddingTop: 2, paddingBottom: 13 },
  firstRow: { marginBottom: 0 },
});
