/*
 * Draws one handed-in file as two rows: icon, title and action menu above, status, comments and
 * download below. The parts other than the menu go through `HookComponent`, which gets a possible
 * replacement from the hook API of the current screen and the default defined here. Both are meant
 * for the same props, so changing a prop touches outside code as well. The download corner follows
 * `useDocument`: a button while no progress is known, a ring once there is some.
 */
import { type StyleProp, StyleSheet, Text, type TextStyle, View, type ViewStyle } from 'react-native';

import { isColorDark } from '@/common/colors';
import { documentFilename, isInExtensionList } from '@/common/files';
import { titleTrim } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { withColon } from '@/config/languages/wording';
import { GUTTER } from '@/config/theme/dimensions';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { useDocument } from '@/content/files/useDocument';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { getIcon } from '@/kits/files/documentIcons';
import { dialogs } from '@/platform/dialogs';
import type { AssignmentRecord, AssignmentUploadRecord } from '@/records/learndash';
import { useTheme } from '@/store/useTheme';
import { ActionSheetButton } from '@/ui/actions/ActionSheetButton';
import { IconButton } from '@/ui/buttons/IconButton';
import { BubbleIcon } from '@/ui/filters/BubbleIcon';
import { Icon, type IconRecord } from '@/ui/icons/Icon';
import { ProgressRing } from '@/ui/ProgressRing';
import { ShortText } from '@/ui/ShortText';

import { assignmentActionButtons } from './assignmentActionButtons';

/**
 * Names the hook set to look in, so that lessons and topics can have different replacements.
 */
export type AssignmentHookApi = 'lessonSingleScreenApi' | 'learnTopicSingleScreenApi';

/**
 * What the comment and download buttons have in common. `tintColor` colours the icon and, in the
 * comment button, the number beside it.
 */
interface ButtonProps {
  pressHandler(): void;
  tintColor: string;
  /**
   * Comes after the button's own style in the list, so its values win.
   */
  containerStyle?: StyleProp<ViewStyle>;
  global: GlobalStyles;
}

/**
 * The count is part of the accessibility label too, so a screen reader tells what the number
 * beside the icon refers to.
 */
const AssignmentCommentButton = ({ count, ...props }: ButtonProps & { count: number | string }) => (
  <IconButton
    fontIconName="comment-square-dots"
    icon={{ fontIconName: 'comment-square-dots', weight: 400 }}
    size={17}
    tintColor={props.tintColor}
    pressHandler={props.pressHandler}
    accessibilityLabel={`${withColon(t('assignment:comments'))}${count}`}
    touchableStyle={[styles.button, props.containerStyle]}
    renderText={() => (
      <Text style={[props.global.textMeta, styles.count, { color: props.tintColor }]}>{count}</Text>
    )}
  />
);

/**
 * Shows an icon alone, so the label is the only text that tells what it does.
 */
const AssignmentDownloadButton = (props: ButtonProps) => (
  <IconButton
    icon={{ fontIconName: 'cloud-download', weight: 400 }}
    size={17}
    tintColor={props.tintColor}
    pressHandler={props.pressHandler}
    accessibilityLabel={t('assignment:openFile')}
    touchableStyle={[styles.button, props.containerStyle]}
  />
);

interface RingProps {
  /**
   * In percent, whereas the ring takes a fraction: 45 is drawn as 0.45.
   */
  progress: number;
  unfilledColor: string;
  tintColor: string;
}
/**
 * The ring sits in the same box as the button it replaces, at least 44 by 44, so the row doesn't
 * jump when a download begins or ends.
 */
const AssignmentDownloadProgress = ({ progress, unfilledColor, tintColor }: RingProps) => (
  <View style={styles.button}>
    <ProgressRing
      size={16}
      thickness={2}
      progress={progress / 100}
      color={tintColor}
      unfilledColor={unfilledColor}
    />
  </View>
);

/**
 * The `styles` prop is renamed to `look` because the module's style sheet has the same name and
 * would be shadowed.
 */
const ItemIcon = ({ icon, styles: look }: { icon: IconRecord; styles: { tintColor: string } }) => (
  <Icon icon={icon} size={20} tintColor={look.tintColor} />
);
/**
 * Long file names are held to one line, which keeps the row's height steady.
 */
const ItemTitle = ({ title, style }: { title: string; style: StyleProp<TextStyle> }) => (
  <ShortText lines={1} style={style}>
    {title}
  </ShortText>
);

/**
 * Anything but the two known states, a missing status included, gets the third colour. The result
 * is the label's background, and its text turns white or black by how dark that is.
 */
const statusColor = (colors: ThemeColors, status: string | undefined) => {
  if (status === 'approved') return colors.coursesLabelCompleted;
  return status === 'waiting_review' ? colors.coursesLabelProgress : colors.coursesLabelNotEnrolled;
};

interface Props {
  assignment: AssignmentRecord;
  /**
   * Only `can_delete` is read here, for the action menu. It may be missing together with
   * `grading_type`.
   */
  settings: AssignmentUploadRecord;
  /**
   * Gets the whole record of this item, and is reached only where the record allows comments.
   */
  openCommentsModal(assignment: AssignmentRecord): void;
  hookApi: AssignmentHookApi;
}

/** A file that the member has handed in. */
export function AssignmentItem({ assignment, settings, openCommentsModal, hookApi }: Props) {
  const { global, colors } = useTheme();
  // `progress` decides between button and ring by being undefined or not, so a download at 0
  // already shows the ring.
  const { progress, open } = useDocument();
  const api = getExternalCodeSetup()[hookApi];
  const { assignment_status: status, file_link: link = '' } = assignment;
  // Serves as the label and as the source of the icon: "essay.final.PDF" is looked up as "pdf". A
  // title without a dot is looked up whole, in lower case.
  const title = titleTrim(assignment.title.rendered);
  const tintColor = colors.textIconColor;
  const ground = statusColor(colors, status?.status);
  // Common props for the comment and download parts. The default buttons read neither `size` nor
  // `lightMode`; these two matter only to a replacement.
  const shared = { tintColor, containerStyle: undefined, size: 'small', global, lightMode: false };
  return (
    <View style={[global.bottomBorder, styles.item]}>
      <View style={styles.row}>
        <HookComponent
          Custom={api.AssignmentItemIcon}
          Default={ItemIcon}
          icon={getIcon(title.split('.').pop()?.toLowerCase())}
          styles={{ tintColor }}
        />
        <View style={styles.title}>
          <HookComponent
            Custom={api.AssignmentItemTitle}
            Default={ItemTitle}
            title={title}
            style={global.assignmentTitle}
          />
        </View>
        <ActionSheetButton
          object={assignment}
          actionButtons={assignmentActionButtons({
            assignment,
            can_delete: settings.grading_type?.can_delete,
          })}
          headerProps={{ title: t('assignment:deleteAssignment') }}
          color={tintColor}
          buttonStyle={styles.dots}
          touchableStyle={styles.button}
        />
      </View>
      <View style={styles.row}>
        <HookComponent
          Custom={api.AssignmentItemStatus}
          Default={BubbleIcon}
          global={global}
          text={status?.label}
          containerStyle={[styles.status, { backgroundColor: ground }]}
          textStyle={[styles.statusText, { color: isColorDark(ground) ? 'white' : 'black' }]}
        />
        <View style={styles.title} />
        {assignment.can_comment ? (
          <HookComponent
            Custom={api.AssignmentItemComment}
            Default={AssignmentCommentButton}
            {...shared}
            pressHandler={() => openCommentsModal(assignment)}
            count={assignment.comments_count ?? 0}
          />
        ) : null}
        {progress === undefined ? (
          <HookComponent
            Custom={api.AssignmentItemDownload}
            Default={AssignmentDownloadButton}
            {...shared}
            pressHandler={() => {
              // Only a link with an extension from the list is opened, under a file name taken
              // from the link itself. For others the member gets a message and no download starts.
              if (isInExtensionList(link)) open(link, documentFilename(link));
              else dialogs.alert(t('course:materialRequiresConnection'));
            }}
          />
        ) : (
          <HookComponent
            Custom={api.AssignmentItemDownloadProgress}
            Default={AssignmentDownloadProgress}
            progress={progress}
            unfilledColor={colors.markedGround}
            tintColor={colors.highlightColor}
          />
        )}
      </View>
    </View>
  );
}

/**
 * `title` is used twice: around the title, and on an empty view in the second row that pushes the
 * buttons to the end. `button` gives small icons a touch area of at least 44 points, and `dots`
 * turns the menu icon by a quarter.
 */
const styles = StyleSheet.create({
  item: { paddingVertical: 8 },
  row: { flexDirection: 'row', alignItems: 'center', gap: GUTTER / 2, minHeight: 44 },
  title: { flex: 1 },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    minWidth: 44,
    minHeight: 44,
  },
  count: { marginStart: 5 },
  dots: { transform: [{ rotate: '90deg' }] },
  status: { paddingHorizontal: 10, paddingVertical: 3 },
  statusText: { fontWeight: 'bold' },
});
