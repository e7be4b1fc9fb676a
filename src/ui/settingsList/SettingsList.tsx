import type { ComponentType, ReactNode } from 'react';
import {
  ActivityIndicator,
  ScrollView,
  type ScrollViewProps,
  type StyleProp,
  StyleSheet,
  Text,
  View,
  type ViewStyle,
} from 'react-native';

import type { GlobalStyles } from '@/config/theme/globalStyle';
import { useWindowWidth } from '@/config/theme/windowSize';
import { type ExternalCodeSetup, getHookApiByName } from '@/hooks/registry';
import { useTheme } from '@/store/useTheme';

import { EmptyList, type EmptyText } from '../loaders/EmptyList';
import { groupsOf, type SettingsGroup } from './listGroups';
import { useTitleScale } from './OneTitleSize';
import { type ItemProps, SettingsListHeader, SettingsListItem } from './SettingsListItem';
import { type RowSettings, SettingsRow, titleScaleOf } from './SettingsRow';

interface Props extends Partial<Omit<RowSettings, 'TabTitleComponent' | 'TabArrowComponent'>> {
  listStyle?: StyleProp<ViewStyle>; // of each group's rows
  scrollViewProps?: ScrollViewProps;
  ListComponent?: ComponentType<ScrollViewProps>;
  ListHeaderComponent?: ReactNode;
  ListFooterComponent?: ReactNode;
  contentContainerStyle?: StyleProp<ViewStyle>;
  loading?: boolean;
  emptyText?: EmptyText;
  online?: boolean;
  global?: GlobalStyles;
  hookApi?: keyof ExternalCodeSetup;
  children?: ReactNode;
}

const linesAfter = ({ borderHide }: ItemProps, isLast: boolean) =>
  borderHide === 'Both' ? false : borderHide ? true : !isLast;

function Group({
  group,
  list,
  style,
}: {
  group: SettingsGroup;
  list: RowSettings;
  style: Props['listStyle'];
}) {
  const { header, rows, others } = group;
  return (
    <>
      {others}
      {header ? (
        <Text role="heading" aria-level={2} numberOfLines={1} style={[styles.header, header.headerStyle]}>
          {header.headerText}
        </Text>
      ) : null}
      <View style={[style, { backgroundColor: list.backgroundColor }]}>
        {rows.map((row, at) => (
          <View key={at}>
            <SettingsRow index={at} row={row} list={list} />
            {linesAfter(row, at === rows.length - 1) ? (
              <View style={styles.separator}>
                <View style={[styles.inset, { backgroundColor: list.backgroundColor }]} />
                <View style={[styles.line, { backgroundColor: list.borderColor }]} />
              </View>
            ) : null}
          </View>
        ))}
      </View>
    </>
  );
}

/** Rows in groups, as settings have them. The children only describe them: `Header`, `Item`, or a node of its own. */
export function SettingsList(props: Props) {
  const { ListComponent = ScrollView, emptyText, loading = false } = props;
  const { global } = useTheme();
  const api = getHookApiByName(props.hookApi) as
    | Pick<RowSettings, 'TabTitleComponent' | 'TabArrowComponent'>
    | undefined;
  const windowWidth = useWindowWidth();
  const groups = groupsOf(props.children);
  const defaultTitleStyle = props.defaultTitleStyle ?? global.text;
  const list: RowSettings = {
    backgroundColor: props.backgroundColor ?? 'white',
    borderColor: props.borderColor ?? 'black',
    defaultItemSize: props.defaultItemSize ?? 60,
    defaultTitleStyle,
    titleScale: useTitleScale(
      titleScaleOf(
        groups.flatMap(({ rows }) => rows),
        defaultTitleStyle,
        windowWidth,
      ),
    ),
    defaultTitleInfoPosition: props.defaultTitleInfoPosition,
    colors: props.colors,
    TabTitleComponent: api?.TabTitleComponent,
    TabArrowComponent: api?.TabArrowComponent,
  };
  const isEmpty = groups.length === 0 || (groups.length === 1 && groups[0]?.rows.length === 0);
  return (
    <ListComponent {...props.scrollViewProps}>
      {props.ListHeaderComponent}
      <View style={props.contentContainerStyle}>
        {emptyText && !loading && isEmpty ? (
          <EmptyList global={props.global ?? global} emptyText={emptyText} online={Boolean(props.online)} />
        ) : null}
        {groups.map((group, at) => (
          <Group key={at} group={group} list={list} style={props.listStyle} />
        ))}
      </View>
      {loading ? (
        <View style={styles.waiting}>
          <ActivityIndicator />
        </View>
      ) : null}
      {props.ListFooterComponent}
    </ListComponent>
  );
}
SettingsList.Header = SettingsListHeader;
SettingsList.Item = SettingsListItem;

const styles = StyleSheet.create({
  header: { marginBottom: 10 },
  separator: { flexDirection: 'row' },
  inset: { width: 18, height: StyleSheet.hairlineWidth },
  line: { flex: 1, height: StyleSheet.hairlineWidth },
  waiting: { height: 70, alignItems: 'center', justifyContent: 'center' },
});
