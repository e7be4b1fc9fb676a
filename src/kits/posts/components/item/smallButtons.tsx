/*
 * Draws the small buttons with icon and label that stand under a post. Both exported buttons
 * choose their icon and a set of measures and leave the drawing to SmallButton. Any size other
 * than 'small', a missing one included, gives the large measures.
 */
import { type StyleProp, StyleSheet, Text, type ViewStyle } from 'react-native';

import { useTheme } from '@/store/useTheme';
import { IconButton } from '@/ui/buttons/IconButton';

interface Props {
  pressHandler(): void;
  buttonText: string;
  tintColor?: string;
  size?: 'small' | 'large';
  lightMode?: boolean; // over dark pictures
  containerStyle?: StyleProp<ViewStyle>;
}

/**
 * These values are set by the exported buttons and not by their callers. They are spread after the
 * caller's props, so they win over keys of the same name.
 */
interface Look {
  icon: { fontIconName: string; weight: number };
  iconSize: number;
  labelSize: number;
  gap: number;
  inset: number;
}

function SmallButton({ icon, iconSize, labelSize, gap, inset, ...props }: Props & Look) {
  const { global, colors, calcFontSize } = useTheme();
  // A given tintColor comes first, then white in light mode, then the theme's colour. lightMode
  // has to stand before tintColor here, as the default reads it. The label doesn't follow
  // tintColor: it turns white by lightMode alone.
  const { lightMode, tintColor = lightMode ? 'white' : colors.textIconColor } = props;
  return (
    <IconButton
      icon={icon}
      size={iconSize}
      tintColor={tintColor}
      pressHandler={props.pressHandler}
      touchableStyle={[styles.button, { paddingEnd: inset }, props.containerStyle]}
      renderText={() => (
        <Text
          style={[
            global.activityCount,
            styles.label,
            { fontSize: calcFontSize(labelSize), marginStart: gap },
            lightMode && styles.light,
          ]}
        >
          {props.buttonText}
        </Text>
      )}
    />
  );
}

/**
 * The icons are constants outside the components, so each render passes the same object.
 */
const discussionIcon = { fontIconName: 'comments', weight: 400 };
const quickReplyIcon = { fontIconName: 'comment-square-dots', weight: 400 };
const arrowIcon = { fontIconName: 'arrow-right', weight: 100 };

/** Leads to the discussion that a post tells of, or answers it at once. */
export const ActivityDiscussionButton = ({
  joinDiscussion,
  ...props
}: Props & { joinDiscussion?: boolean }) => (
  <SmallButton
    {...props}
    {...(props.size === 'small'
      ? { iconSize: 24, labelSize: 13, gap: 5, inset: 12 }
      : { iconSize: 28, labelSize: 20, gap: 8, inset: 0 })}
    icon={joinDiscussion ? discussionIcon : quickReplyIcon}
  />
);

/** Opens what a post announces. */
export const ActivityViewPostButton = (props: Props) => (
  <SmallButton
    {...props}
    {...(props.size === 'small'
      ? { iconSize: 17, labelSize: 13, gap: 6, inset: 12 }
      : { iconSize: 26, labelSize: 20, gap: 8, inset: 0 })}
    icon={arrowIcon}
  />
);

/**
 * The minimum height keeps the area to press at 44 points even where the icon is only 17 or 24. A
 * long label shrinks instead of pushing past the row.
 */
const styles = StyleSheet.create({
  button: { minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  label: { flexShrink: 1 },
  light: { color: 'white' },
});
