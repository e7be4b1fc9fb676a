/*
 * Builds the info tab of a course from three parts: the description, the author and a strip of
 * connected groups. Each part reads what it needs from the view model and the store and renders
 * nothing when it has nothing to show, so the frame needs no empty state. The description also
 * depends on access to the course, the other two don't. Groups opens the full list in GroupsCard
 * through the modal functions of the screen, and loads further pages from there.
 */
import { useIsFocused } from '@react-navigation/native';
import { useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';

import { FeatureManager } from '@/config/features';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useWindowWidth } from '@/config/theme/windowSize';
import { DynamicBlocks } from '@/content/webViews/DynamicBlocks';
import { buildCourseEmbedUrl, buildEmbedUrlHeaders } from '@/content/webViews/embedUrls';
import { ContentBlocks } from '@/kits/courses/ContentBlocks';
import { navigateAction } from '@/navigation/navigateAction';
import { useHasProfiles, useToUserBasedOnSettings } from '@/navigation/toUserBasedOnSettings';
import type { GroupRecord } from '@/records/groups';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppAvatar } from '@/ui/avatars/AppAvatar';
import { AppButton } from '@/ui/buttons/AppButton';
import { MoreLink } from '@/ui/buttons/MoreLink';
import { ShortText } from '@/ui/ShortText';

import { courseGroupsRequest } from '../data/courseActions';
import { getGroups } from '../data/selectors';
import { ConnectedGroup } from './ConnectedGroup';
import { getCourseActionHeight } from './courseActionHeight';
import { GroupsCard } from './GroupsCard';
import type { CourseTabProps } from './types';

/**
 * There are two sources for the text, tried in order: native blocks if there are any, else the
 * course's own page in a web view. With neither, the part is left out.
 */
function Description({ courseVM, navigation }: Pick<CourseTabProps, 'courseVM' | 'navigation'>) {
  const { contentNative, url } = courseVM;
  const { global, colors } = useTheme();
  // The frame around this part has a padding of GUTTER on both sides, so the blocks must be told a
  // width smaller by twice that.
  const contentWidth = useWindowWidth() - 2 * GUTTER;
  const isFocused = useIsFocused();
  const token = useAppSelector(state => state.auth.token);
  const serverUrl = useAppSelector(state => state.config.server_url) ?? '';
  if (contentNative.length > 0)
    return (
      <ContentBlocks
        blocks={contentNative}
        width={contentWidth}
        navigation={navigation}
        isNavActive={isFocused}
      />
    );
  if (!url) return null;
  // The page is loaded with headers built from the site's address, the course's address and the
  // member's token.
  return (
    <DynamicBlocks
      global={global}
      colors={colors}
      source={{ uri: buildCourseEmbedUrl(url), headers: buildEmbedUrlHeaders(serverUrl, url, token) }}
    />
  );
}

function Author({ courseVM, navigation }: Pick<CourseTabProps, 'courseVM' | 'navigation'>) {
  const { avatar, name, username, id } = courseVM.author;
  const { global, colors, calcFontSize } = useTheme();
  const toUser = useToUserBasedOnSettings(navigation);
  const hasProfiles = useHasProfiles();
  // Sites say so with the number; what they haven't set comes as a text.
  const isShown = useAppSelector(({ mplms }) => mplms.settings.data?.['remove-instructor-link'] === 0);
  // Until the settings have loaded the lookup gives undefined, which isn't 0, so the author stays
  // hidden rather than showing briefly and vanishing. The return comes after all hooks, whose
  // order has to stay the same between renders.
  if (!id || !isShown || !FeatureManager.getIsPlatformEnabled()) return null;
  return (
    <View style={styles.part}>
      <Text role="heading" style={global.heading}>
        {t('subFilter:author')}
      </Text>
      <View style={[styles.author, { borderColor: colors.borderColor }]}>
        <AppAvatar source={{ uri: avatar }} size={40} />
        <View style={styles.names}>
          <ShortText lines={2} style={global.textAltSemi}>
            {name}
          </ShortText>
          {username ? <Text style={global.textMeta}>{`@${username}`}</Text> : null}
        </View>
        {hasProfiles ? (
          <AppButton
            isSecondary
            global={global}
            label={t('common:viewProfile')}
            labelStyle={{ fontSize: calcFontSize(14) }}
            style={styles.pill}
            onPress={() => toUser(undefined, { id: Number(id) })}
          />
        ) : null}
      </View>
    </View>
  );
}

const shownInStrip = 3;

/**
 * Shows the first three groups in a strip that scrolls sideways; the full list is on the card
 * behind the link. The heading and the link go as well when there are no groups.
 */
function Groups({ courseVM, navigation, modalState, openModal, closeModal }: CourseTabProps) {
  const { id, has_connected_groups: areAllowed } = courseVM;
  const { global } = useTheme();
  const dispatch = useAppDispatch();
  const groups = useAppSelector(state => getGroups(state, id));
  const isLoading = useAppSelector(({ mplms }) => mplms.groups.loading.has(String(id)));
  // Undefined before a first page is in the store, which counts as not whole in loadMore.
  const isWhole = useAppSelector(({ mplms }) => mplms.groups.data.get(String(id))?.lastPageLoaded);
  const [isAsked, setAsked] = useState(false); // the screen has other cards, too
  if (groups.length === 0) return null;
  // Serves both the strip and the card. The modal is closed before the navigation, so the card
  // doesn't stay open over the group's screen. The id in the key tells the screens of different
  // groups apart.
  const open = (group: GroupRecord) => {
    closeModal();
    navigation.dispatch(
      navigateAction({
        name: 'GroupsSingleScreen',
        params: { group },
        key: `GroupsSingleScreen-${group.id}`,
      }),
    );
  };
  // Mounting the card and opening the modal belong together: openModal alone would change the
  // shared state with no card of groups there to show it.
  const seeAll = () => {
    setAsked(true);
    openModal();
  };
  // The list on the card reports its end without checks, so they are made here: groups must be
  // allowed for the course, the last page not yet loaded, and no request under way. Otherwise
  // reaching the end twice during one request would ask twice.
  const loadMore = () => {
    if (areAllowed && !isWhole && !isLoading) dispatch(courseGroupsRequest(id));
  };
  return (
    <View style={styles.part}>
      <View style={styles.groupsHead}>
        <Text role="heading" style={[global.heading, styles.grow]}>
          {t('common:connectedGroup')}
        </Text>
        <MoreLink label={t('home:seeAllGroups')} onPress={seeAll} />
      </View>
      <ScrollView horizontal bounces={false} showsHorizontalScrollIndicator={false} style={styles.strip}>
        {groups.slice(0, shownInStrip).map(group => (
          <ConnectedGroup key={group.id} group={group} isCard isAlone={groups.length === 1} onClick={open} />
        ))}
        <View style={styles.stripEnd} />
      </ScrollView>
      {isAsked ? (
        <GroupsCard
          groups={groups}
          loading={isLoading}
          modalState={modalState}
          close={closeModal}
          loadMore={loadMore}
          onClick={open}
        />
      ) : null}
    </View>
  );
}

/** What the course is about, who teaches it, and the groups around it. */
export function CourseInfo(props: CourseTabProps) {
  // The function itself is passed, so React calls it once, on mount, and keeps the number. A
  // height set later doesn't move a tab that is already mounted. The value replaces the bottom
  // part of the frame's padding and keeps that much room free below the groups.
  const [paddingBottom] = useState(getCourseActionHeight);
  return (
    <View style={[styles.frame, { paddingBottom }]}>
      {props.courseVM.hasAccess ? <Description {...props} /> : null}
      <Author {...props} />
      <Groups {...props} />
    </View>
  );
}

/**
 * The strip's negative margin cancels the padding of the frame, so cards scroll right to the edges
 * of the window; stripEnd gives the last card its distance back.
 */
const styles = StyleSheet.create({
  frame: { padding: GUTTER },
  part: { marginTop: GUTTER },
  author: {
    flexDirection: 'row',
    flexWrap: 'wrap', // the button, below a name in large letters
    alignItems: 'center',
    gap: 12,
    borderWidth: 1,
    borderRadius: 10,
    padding: 12,
    marginTop: 10,
  },
  names: { flexGrow: 1, flexShrink: 1, maxWidth: '80%' },
  pill: { height: 'auto', minHeight: 44, borderRadius: 22, paddingHorizontal: 10 },
  groupsHead: { flexDirection: 'row', alignItems: 'center', minHeight: 44 },
  grow: { flex: 1 },
  strip: { marginHorizontal: -GUTTER },
  stripEnd: { width: GUTTER },
});
