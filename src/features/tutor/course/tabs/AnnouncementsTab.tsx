/*
 * Lists the announcements of a course as cards with title, author, date and text. The tab takes
 * the stored list for its course id from the tutor slice, turns it round and gives it to TabList,
 * together with the loading state, any error message and the request that fetches the
 * announcements. The cards get their values from a view model made for each record.
 */
import { useMemo } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import type { TutorAnnouncementRecord } from '@/records/tutor';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppAvatar } from '@/ui/avatars/AppAvatar';
import { ShortText } from '@/ui/ShortText';
import type { TabPageProps } from '@/ui/tabs/AnimatedTabs';

import { loadCourseAnnouncement } from '../../data/courseActions';
import { getTutor } from '../../data/tutorSlice';
import { tutorAnnoucementToWidgetItemVM } from '../../model/studyViewModels';
import { SiteText } from '../../SiteText';
import { TabList } from '../../TabList';
import type { CourseTabProps } from '../types';

/**
 * Title and content go through SiteText because they are HTML; the author's name and the date are
 * shown as plain text.
 */
function Annoucement({ announcement }: { announcement: TutorAnnouncementRecord }) {
  const { global, colors, calcFontSize } = useTheme();
  const { title, content, date, author } = tutorAnnoucementToWidgetItemVM(announcement);
  return (
    <View style={[styles.card, { borderColor: colors.borderColor }]}>
      <SiteText html={title} style={[global.semiboldText, { fontSize: calcFontSize(20) }]} />
      <View style={styles.person}>
        <AppAvatar size={32} source={{ uri: author.avatarUrl ?? '' }} name={author.name} />
        <Text style={global.textMeta}>{t('common:by')}</Text>
        <ShortText lines={1} style={[global.textAltSemi, styles.name]}>
          {author.name}
        </ShortText>
        <Text style={global.textMeta}>{date}</Text>
      </View>
      <SiteText html={content} style={global.text} />
    </View>
  );
}

const keyOf = ({ ID }: TutorAnnouncementRecord) => String(ID);

/** What the instructors have told everybody, the latest first. */
export function AnnouncementsTab({ courseId, tabIndex }: CourseTabProps & TabPageProps) {
  const dispatch = useAppDispatch();
  const { byId, loading, errorMessage } = useAppSelector(state => getTutor(state).announcements);
  // Undefined for a course that has no entry in the map; the optional call below passes that on
  // instead of an empty list.
  const stored = byId.get(courseId);
  // The stored array belongs to the store and must not be changed, so toReversed makes a copy
  // where reverse would turn it in place. The memo keeps that copy until the stored list changes,
  // so data does not look new at each render.
  return (
    <TabList
      tabIndex={tabIndex}
      data={useMemo(() => stored?.toReversed(), [stored])}
      loading={loading}
      errorMessage={errorMessage}
      request={() => void dispatch(loadCourseAnnouncement(courseId))}
      emptyTitle="course:emtptyAnnouncement"
      emptyIcon="comment-slash"
      keyExtractor={keyOf}
      renderItem={({ item }) => <Annoucement announcement={item} />}
    />
  );
}

/**
 * The name may shrink, as React Native does not shrink a row's children by default; a long one
 * would otherwise push the date out of the card.
 */
const styles = StyleSheet.create({
  card: {
    gap: 10,
    marginHorizontal: GUTTER,
    marginBottom: GUTTER,
    padding: GUTTER,
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: 10,
  },
  person: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { flexShrink: 1 },
});
