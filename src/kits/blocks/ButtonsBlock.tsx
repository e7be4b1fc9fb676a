import { StyleSheet, View } from 'react-native';

import { fromPhp, isArrayWithContent } from '@/common/records';

import { crossSideOf } from './blockStyle';
import { ButtonBlock } from './ButtonBlock';
import type { BlockComponentProps } from './types';

const inRow = { paddingHorizontal: 0, marginEnd: 10, marginBottom: 10 };

export function ButtonsBlock({ block, ...props }: BlockComponentProps) {
  if (!isArrayWithContent(block.buttonData)) return null;
  const style = fromPhp(block.style);
  return (
    <View
      style={[
        styles.row,
        { alignItems: crossSideOf(style.contentAlign), alignSelf: crossSideOf(style.align) ?? 'flex-start' },
        props.wrapStyle,
      ]}
    >
      {block.buttonData.map((button, index) => (
        <ButtonBlock key={index} {...props} block={button} parent_style={style} wrapStyle={inRow} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: 15 },
});
