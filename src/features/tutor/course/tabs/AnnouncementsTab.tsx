import { useMemo } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import type { TutorAnnouncementRecord } from '@/api/records/tutor';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { RichHtmlText } from '@/content/html/RichHtmlText';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppAvatar } from '@/ui/avatars/AppAvatar';
import { AppList } from '@/ui/lists/AppList';
import type { TabPageProps } from '@/ui/tabs/AnimatedTabs';
import { PageList } from '@/ui/tabs/PageList';

import { loadCourseAnnouncement } from '../../data/courseActions';
import { getTutor } from '../../data/tutorSlice';
import { tutorAnnoucementToWidgetItemVM } from '../../model/studyViewModels';
import type { CourseTabProps } from '../types';
import { tabStyles } from './tabStyles';
import { useTabRequest } from './useTabRequest';

function Annoucement({ announcement }: { announcement: TutorAnnouncementRecord }) {
  const { global, colors } = useTheme();
  const { title, content, date, author } = tutorAnnoucementToWidgetItemVM(announcement);
  return (
    <View style={[styles.card, { borderColor: colors.borderColor }]}>
      <RichHtmlText
        richText={title}
        limitLines={false}
        style={[global.semiboldText, styles.title]}
        colors={colors}
      />
      <View style={tabStyles.person}>
        <AppAvatar size={32} source={{ uri: author.avatarUrl ?? '' }} name={author.name} />
        <Text style={global.textMeta}>{t('common:by')}</Text>
        <Text numberOfLines={1} style={[global.textAltSemi, styles.name]}>
          {author.name}
        </Text>
        <Text style={global.textMeta}>{date}</Text>
      </View>
      <RichHtmlText richText={content} limitLines={false} style={global.text} colors={colors} />
    </View>
  );
}

const keyOf = ({ ID }: TutorAnnouncementRecord) => String(ID);

/** What the instructors have told everybody, the latest first. */
export function AnnouncementsTab({ courseId, tabIndex }: CourseTabProps & TabPageProps) {
  const { global } = useTheme();
  const dispatch = useAppDispatch();
  const { byId, loading, errorMessage } = useAppSelector(state => getTutor(state).announcements);
  const stored = byId.get(courseId);
  const data = useMemo(() => stored?.toReversed(), [stored]);
  const request = () => void dispatch(loadCourseAnnouncement(courseId));
  useTabRequest(tabIndex, request);
  return (
    <AppList
      ListComponent={PageList}
      style={tabStyles.page}
      global={global}
      data={data}
      loaded={stored !== undefined}
      loading={loading}
      errorMessage={errorMessage}
      onRetry={request}
      emptyText={{
        title: t('course:emtptyAnnouncement'),
        icon: { fontIconName: 'comment-slash', weight: 400 },
      }}
      keyExtractor={keyOf}
      renderItem={({ item }) => <Annoucement announcement={item} />}
    />
  );
}

const styles = StyleSheet.create({
  card: {
    gap: 10,
    marginHorizontal: GUTTER,
    marginBottom: GUTTER,
    padding: GUTTER,
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: 10,
  },
  title: { fontSize: 20 },
  name: { flexShrink: 1 },
});
