/*
 * Draws one course as a card: cover with progress bar, title and author below, and a download
 * button over the picture. Being online or having the course on the phone decides whether the card
 * can be pressed, whether the cover is dimmed and whether the download button may show. Title and
 * author can be replaced by external code, and the whole card sits inside an access wrapper.
 */
import { StyleSheet, View } from 'react-native';

import { AccessAuthWrapper } from '@/frame/access/AccessAuthWrapper';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { useCardPicture, wStyles } from '@/kits/blocks/widgets/cardGeometry';
import { useAppSelector } from '@/store/hooks';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';
import { Progress } from '@/ui/loaders/Progress';
import { ShortText } from '@/ui/ShortText';

import { DownloadStatusIndicator, hasDownloads, useIsDownloaded } from '../downloads';
import { CourseAuthor, useIsAuthorHidden } from './CourseAuthor';
import { CourseCover } from './CourseCover';
import type { CardCourse, CourseItemProps } from './types';
import { useSpokenCourse } from './useCourseTag';

interface DetailsProps {
  course: CardCourse;
  hideAuthor: boolean;
  /**
   * A flattened object rather than a list, as external code receives the same styles.
   */
  styles: { title: object };
}

/**
 * The styles prop is renamed to look, so that it doesn't hide the module's own styles used for the
 * outer view.
 */
const Details = ({ course, hideAuthor, styles: look }: DetailsProps) => (
  <View style={styles.texts}>
    <ShortText lines={1} style={look.title}>
      {course.title}
    </ShortText>
    {hideAuthor ? null : <CourseAuthor userId={course.authorId} />}
  </View>
);

const unfilled = 'rgba(255, 255, 255, 0.4)';

/** A course as a card, of any course system. */
export function ListItemCourse(props: CourseItemProps) {
  const { viewModel: course, textColor, inList, showDownloadIcon = true, labels, global, colors } = props;
  const { width, height } = useCardPicture();
  const online = useAppSelector(state => state.network.online);
  // The hook has to stand first: after a true online it would be skipped, and React needs the same
  // hooks in each render.
  const isUsable = useIsDownloaded(course.id) || online;
  const hideAuthor = useIsAuthorHidden();
  const spoken = useSpokenCourse(course, labels);
  // All of these must hold: the download parts are registered, the course is usable now, the
  // caller wants the icon, the course allows offline use and the member has access.
  const hasDownload =
    hasDownloads() && isUsable && showDownloadIcon && !course.offlineDisabled && course.hasAccess;
  // A text colour from the block wins over the theme's heading colour.
  const title = [global.widgetItemTitle, { color: textColor ?? colors.headingsColor }];
  // The download button is a sibling of the touchable, not its child, so pressing it doesn't open
  // the course. The progress bar makes room for it: on a width of 300 it is 244 long with the
  // button and 280 without, which is the margin of 10 on both sides. Progress above 100 is cut to
  // 100, and a missing one counts as 0.
  return (
    <AccessAuthWrapper item={course}>
      <View style={[{ width }, styles.card, inList && styles.inList]}>
        <AppTouchableOpacity
          accessibilityLabel={spoken}
          disabled={!isUsable}
          onPress={() => course.onClick?.()}
        >
          <CourseCover {...{ course, labels, width, height }} isDimmed={!isUsable}>
            {course.hasAccess ? (
              <Progress
                progress={Math.min(100, course.progression ?? 0)}
                width={width - (hasDownload ? 56 : 20)}
                height={4}
                color={colors.highlightColor}
                unfilledColor={unfilled}
                style={styles.progress}
              />
            ) : null}
          </CourseCover>
          <HookComponent
            Custom={getExternalCodeSetup().appPagesHooksApi.CoursesItemWidgetDetailsComponent}
            Default={Details}
            {...{ course, hideAuthor, global, colors }}
            styles={{ title: StyleSheet.flatten(title) }}
          />
        </AppTouchableOpacity>
        {hasDownload ? (
          <View style={[styles.download, { top: height - 39 }]}>
            <AuthWrapper>
              <DownloadStatusIndicator
                postId={course.id}
                postType="course"
                title={course.title}
                size={24}
                lightStyle
              />
            </AuthWrapper>
          </View>
        ) : null}
      </View>
    </AccessAuthWrapper>
  );
}

/**
 * The button is taken out of the flow and placed from the top of the card: on a picture 200 high
 * it starts at 161, whatever the height of the texts below.
 */
const styles = StyleSheet.create({
  card: { marginEnd: wStyles.item },
  inList: { marginTop: 14 },
  texts: { gap: 4, marginTop: 8 },
  progress: { margin: 10, borderRadius: 2, overflow: 'hidden' },
  download: { position: 'absolute', end: 5 },
});
