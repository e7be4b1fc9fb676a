/*
 * Draws one course as a row: a touchable part with cover, title, author and date, and beside it
 * the download indicator. Title, author and date each pass through HookComponent, so a customer's
 * component can replace one and receives the same props as the default. One value, isUsable, ties
 * the row together: it decides whether the course can be pressed, whether its cover is dimmed and
 * whether the indicator may appear.
 */
import { StyleSheet, Text, type TextStyle, View } from 'react-native';

import { formatDate } from '@/common/dates';
import { GUTTER } from '@/config/theme/dimensions';
import { useWindowWidth } from '@/config/theme/windowSize';
import { AccessAuthWrapper } from '@/frame/access/AccessAuthWrapper';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { CourseAuthor, useIsAuthorHidden } from '@/kits/courses/cards/CourseAuthor';
import { CourseCover } from '@/kits/courses/cards/CourseCover';
import type { CourseItemProps } from '@/kits/courses/cards/types';
import { useSpokenCourse } from '@/kits/courses/cards/useCourseTag';
import { DownloadStatusIndicator, hasDownloads, useIsDownloaded } from '@/kits/courses/downloads';
import { useAppSelector } from '@/store/hooks';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';
import { RowLine } from '@/ui/lists/RowLine';
import { Progress } from '@/ui/loaders/Progress';
import { ShortText } from '@/ui/ShortText';
import { wholeWordScale } from '@/ui/wholeWords';

interface DateProps {
  showDate: boolean;
  date: string;
  styles: { date: TextStyle };
}

/**
 * A window of 375 points leaves 375 - 215 = 160 for the date. A wider picture or indicator has to
 * be added here as well.
 */
const besideDate = 215; // points: margins, picture and download

function CourseDate({ showDate, date, styles: { date: look } }: DateProps) {
  // The width is read before the early return because hooks must run in the same order on every
  // render, also while the date is hidden.
  const room = useWindowWidth() - besideDate;
  if (!showDate) return null;
  return (
    <Text maxFontSizeMultiplier={wholeWordScale(date, room, look.fontSize ?? 13)} style={look}>
      {date}
    </Text>
  );
}

const CourseTitle = ({ title, styles: look }: { title: string; styles: { title: object } }) => (
  <ShortText lines={2} style={look.title}>
    {title}
  </ShortText>
);

/**
 * Hiding is decided by a prop and not by leaving out the component, so a customer's author
 * component is still drawn and learns of it through hideAuthor.
 */
const AuthorLine = ({ userId, hideAuthor }: { userId?: number; hideAuthor: boolean }) =>
  hideAuthor ? null : <CourseAuthor userId={userId} />;

/**
 * The separating line is inset by the cover's width plus the gap, 118 + 15 = 133, which is where
 * the texts start within the row.
 */
const cover = { width: 118, height: 108 };
const gap = 15;
const unfilled = 'rgba(255, 255, 255, 0.4)'; // over the picture

/** A course in a list. Without a connection only those that are kept on the phone open. */
export function ListItemCourse({ viewModel, labels, iconContainerStyle, global, colors }: CourseItemProps) {
  const { id, title, hasAccess, progression, offlineDisabled, authorId, modifiedDate } = viewModel;
  const online = useAppSelector(state => state.network.online);
  const language = useAppSelector(state => state.config.language);
  // Only a definite false counts as offline; while the state is undefined the course stays usable.
  // The hook has to stand left of ||, since on the right it would be skipped whenever the phone is
  // online and the order of hooks would change.
  const isUsable = useIsDownloaded(id) || online !== false;
  const hideAuthor = useIsAuthorHidden();
  // As the accessibility label of the touchable it is read in place of the separate texts inside.
  const spoken = useSpokenCourse(viewModel, labels);
  const hooks = getExternalCodeSetup().coursesHooksApi;
  // A course without a modified date gets an empty string, which showDate tests further down, so
  // no empty line is drawn for it.
  const date = modifiedDate ? formatDate(language, false, 'LLL', false, false, true)(modifiedDate) : '';
  // Flattened to plain objects because a style may be an array or nested: the title is spread to
  // override its color, and CourseDate reads fontSize directly, with 13 as the fallback.
  const look = {
    title: { ...StyleSheet.flatten(global.itemTitle), color: colors.headingsColor },
    date: StyleSheet.flatten<TextStyle>(global.courseDate),
  };
  // The indicator is a sibling of the touchable, so pressing it does not open the course. It needs
  // downloads to be available, access to the course, no offlineDisabled and a usable row: offline,
  // a course that is not on the phone shows none. The progress bar asks for access alone and
  // starts at 0 when no progression is known.
  return (
    <AccessAuthWrapper item={viewModel}>
      <View style={styles.row}>
        <AppTouchableOpacity
          accessibilityLabel={spoken}
          disabled={!isUsable}
          onPress={viewModel.onClick}
          style={styles.course}
        >
          <CourseCover
            course={viewModel}
            labels={labels}
            width={cover.width}
            height={cover.height}
            isDimmed={!isUsable}
          >
            {hasAccess ? (
              <Progress
                progress={progression ?? 0}
                width="100%"
                height={4}
                color={colors.highlightColor}
                unfilledColor={unfilled}
              />
            ) : null}
          </CourseCover>
          <View style={styles.texts}>
            <HookComponent
              Custom={hooks.CourseTitleComponent}
              Default={CourseTitle}
              title={title}
              styles={look}
            />
            <HookComponent
              Custom={hooks.CourseAuthorComponent}
              Default={AuthorLine}
              {...{ global, colors, hideAuthor }}
              userId={authorId}
            />
            <HookComponent
              Custom={hooks.CourseDateComponent}
              Default={CourseDate}
              showDate={Boolean(hasAccess) && date !== ''}
              date={date}
              styles={look}
            />
          </View>
        </AppTouchableOpacity>
        {hasDownloads() && isUsable && hasAccess && !offlineDisabled ? (
          <AuthWrapper>
            <DownloadStatusIndicator
              postId={id}
              postType="course"
              title={title}
              size={36}
              iconContainerStyle={iconContainerStyle}
            />
          </AuthWrapper>
        ) : null}
        <RowLine inset={cover.width + gap} />
      </View>
    </AccessAuthWrapper>
  );
}

/**
 * The vertical padding of 14 is part of the 136 points of the waiting rows in CoursesList. The
 * texts take the remaining width, so a long title is shortened and does not push the indicator
 * out.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: GUTTER, paddingVertical: 14 },
  course: { flex: 1, flexDirection: 'row', alignItems: 'center' },
  texts: { flex: 1, gap: 5, marginStart: gap },
});
