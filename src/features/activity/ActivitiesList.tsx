/*
 * Draws a list of posts from the ids, getters and fetchRequest that its caller hands in. The
 * member's rights decide on the prompt above the rows and on the action in the header, which both
 * come from useComposer. Rows get an id plus shared surroundings; setChoosing goes into these, and
 * the post it sets is the one that PostPrivacyOptions shows.
 */
import { useCallback, useEffect, useMemo, useState } from 'react';
import { type ListRenderItemInfo, StyleSheet, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { ListScreenProps, ListSource } from '@/kits/lists/types';
import { ActivityRow } from '@/kits/posts/components/ActivityRow';
import { FadingActivityItem } from '@/kits/posts/components/FadingActivityItem';
import { PostPrivacyOptions } from '@/kits/posts/components/header/PostPrivacyOptions';
import type { ActivityPageType } from '@/kits/posts/components/item/types';
import { ShareThoughts } from '@/kits/posts/components/ShareThoughts';
import { clearReactionState } from '@/kits/posts/reactions/picker';
import type { ActivityWithComments } from '@/kits/posts/records';
import { isPostingUnsettled, mayPost, mayPostPhotos } from '@/kits/posts/rows/memberRights';
import { useComposer } from '@/kits/posts/rows/useComposer';
import { useRowSurroundings } from '@/kits/posts/rows/useRowSurroundings';
import { useLinking } from '@/navigation/links/useLinking';
import { device } from '@/platform/device';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppSelector } from '@/store/hooks';
import { Settings } from '@/store/platformSettingNames';
import { isPlatformSettingEnabled } from '@/store/platformSettings';
import { showShareThoughts } from '@/store/site/settings';
import { useTheme } from '@/store/useTheme';
import { IconButton } from '@/ui/buttons/IconButton';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';
import type { AppListProps } from '@/ui/lists/AppList';
import { ListPure } from '@/ui/lists/ListPure';

type Props = ListScreenProps & ListSource;

/**
 * A groupId alone gives Global; it counts only together with isProfileList. Then groupId 5 gives
 * Group, and 0 or undefined gives Profile.
 */
const pageTypeOf = ({ isProfileList, groupId }: Props): ActivityPageType => {
  if (!isProfileList) return 'Global';
  return groupId ? 'Group' : 'Profile';
};

const headerIcon = { fontIconName: 'activity', weight: 400 };
const promptHeight = 66; // points

/** Posts of any list, with what a member can do from there. */
export function ActivitiesList(props: Props) {
  const { data, navigation, listProps, activitiesBlur } = props;
  const { colors, global } = useTheme();
  const canCreateActivity = useAppSelector(mayPost);
  // A caller's false stays false with ??; the right from the store decides when the caller gives
  // none.
  const canPost = props.canCreateActivity ?? canCreateActivity;
  const linking = useLinking(navigation);
  const canPostImage = useAppSelector(mayPostPhotos);
  // The hook stands before && so that it runs in each render, as React demands. A right given by
  // the caller is settled from the start.
  const isUnsettled = useAppSelector(isPostingUnsettled) && props.canCreateActivity === undefined;
  // Most members may post: the prompt has its room before that is known, or it would push the posts down.
  const hasPromptRoom = Boolean(useAppSelector(showShareThoughts)) && (canPost || isUnsettled);
  const isAutoload = useAppSelector(state =>
    isPlatformSettingEnabled(state)(Settings.ENABLE_ACTIVITY_AUTOLOAD),
  );
  const pageType = pageTypeOf(props);
  const { headerAction, openPrompt } = useComposer(props, pageType);

  const [choosing, setChoosing] = useState<ActivityWithComments | null>(null);
  const surroundings = useRowSurroundings(props, linking, pageType, setChoosing);
  const renderItem = useCallback(
    ({ item, index }: ListRenderItemInfo<number>) => (
      <ActivityRow id={item} index={index} surroundings={surroundings} />
    ),
    [surroundings],
  );
  // Room and prompt are separate: while the right is unsettled an empty View of 66 points stands
  // here, and ShareThoughts fills it once canPost is true. Without room nothing is drawn, and
  // headerExtraHeight below is 0 to match.
  const After = useCallback(
    () =>
      hasPromptRoom ? (
        <View style={styles.prompt}>
          {canPost ? <ShareThoughts canPostImage={canPostImage} headerAction={openPrompt} /> : null}
        </View>
      ) : null,
    [hasPromptRoom, canPost, canPostImage, openPrompt],
  );

  // Runs after mounting and whenever data is another object, so that reaction state doesn't
  // outlive the rows it belonged to.
  useEffect(clearReactionState, [data]);

  // Calls the activitiesBlur of the latest render. The cleanup below is made once, at mounting,
  // and would otherwise keep the function of the first render when it runs at unmounting.
  const blur = useEffectEvent(() => activitiesBlur?.());
  useEffect(() => () => blur(), []);

  const footer = ({ loading: isLoading, refreshing: isRefreshing, isLastPage }: AppListProps<number>) => {
    const isEmpty = data.size === 0;
    // No ids: 2 placeholders while loading, 3 while only refreshing, else 0. With ids: 1 while
    // loading or while more pages follow, 0 after the last page.
    const count = isLoading || !(isLastPage || isEmpty) ? (isEmpty ? 2 : 1) : isEmpty && isRefreshing ? 3 : 0;
    return count ? (
      <FadingActivityItem colors={colors} global={global} navigation={navigation} count={count} />
    ) : null;
  };

  const forCustomHeaders = {
    headerIcon,
    renderHeaderAction: () => <NewPostButton canCreateActivity={canPost} onPress={openPrompt} />,
  };
  // An unsettled right doesn't turn posting off: the action stays in the header props, marked
  // isAwaited, until the right is known.
  const isPostingOff = props.disablePosting || !(canPost || isUnsettled) || props.hideNewActivityButton;
  // headerAction comes after the spread, so it replaces one from the caller's headerProps, even
  // with null.
  const headerProps = useMemo(
    () => ({
      ...props.headerProps,
      headerAction: isPostingOff ? null : { ...headerAction, isAwaited: isUnsettled },
    }),
    [props.headerProps, headerAction, isPostingOff, isUnsettled],
  );
  // Order decides here: what follows the spread of props replaces the caller's, and in
  // getListProps the caller's listProps replace defaults such as emptyText before
  // activitiesListProps of the external code can replace either. On iOS a change of hasPromptRoom
  // changes the key, so the list mounts anew and loses its local state.
  return (
    <>
      <ListPure
        {...props}
        key={device.os === 'ios' ? String(hasPromptRoom) : undefined} // there a list keeps the inset it began with
        smallInitialSpinner // with our placeholders in place of the spinner
        loadingDeepLink={Boolean(linking.loadingDeepLink)}
        After={After}
        headerExtraHeight={hasPromptRoom ? promptHeight : 0}
        enableManualLoad={!isAutoload}
        shouldRefreshOnReturn
        headerProps={headerProps}
        headerAction={openPrompt}
        onSearchCallback={clearReactionState}
        {...forCustomHeaders}
        filterStyles={{
          borderBottomWidth: 1,
          borderBottomColor: colors.contentLoaderColor ?? colors.borderColor,
        }}
        getListProps={list => ({
          ...list,
          ListFooterComponent: footer(list),
          initialNumToRender: 1, // the others follow at once
          renderItem,
          emptyText: {
            title: t('empty:activitiesTitle'),
            text: t('empty:activitiesText'),
            icon: { fontIconName: 'activity-slash', weight: 400 },
          },
          ...listProps,
          ...getExternalCodeSetup().activitiesScreenApi.activitiesListProps(),
        })}
      />
      <PostPrivacyOptions post={choosing} onClose={() => setChoosing(null)} />
    </>
  );
}

const styles = StyleSheet.create({ prompt: { height: promptHeight, justifyContent: 'flex-end' } });

interface NewPostProps {
  canCreateActivity: boolean;
  onPress(): void;
}

const pencil = { fontIconName: 'pencil', weight: 200 };

/**
 * useTheme stands before the early return, since hooks must run in the same order in each render.
 * The wrapper around onPress keeps arguments of the press from reaching it.
 */
const DefaultNewPostButton = ({ canCreateActivity, onPress }: NewPostProps) => {
  const { colors } = useTheme();
  if (!canCreateActivity) return null;
  return (
    <AuthWrapper>
      <IconButton
        icon={pencil}
        size={24}
        tintColor={colors.headerIconColor}
        accessibilityLabel={t('activities:newPost')}
        pressHandler={() => onPress()}
      />
    </AuthWrapper>
  );
};

/** For headers of a customer's code. */
function NewPostButton(props: NewPostProps) {
  const { colors } = useTheme();
  return (
    <HookComponent
      Custom={getExternalCodeSetup().activitiesScreenApi.HeaderActionComponent}
      Default={DefaultNewPostButton}
      colors={colors}
      {...props}
    />
  );
}
