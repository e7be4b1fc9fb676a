import { StyleSheet, Text, View } from 'react-native';

import { useAppDispatch } from '@/store/hooks';
import { configItemChanged } from '@/store/site/config';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';

import { brandings } from './styles/brandings';
import { StyleSample } from './styles/StyleSample';

/** Every named style of the theme, in the branding that is chosen here. */
export default function StylesPage() {
  const dispatch = useAppDispatch();
  const { global } = useTheme();
  return (
    <>
      <View style={styles.row}>
        {Object.entries(brandings).map(([name, branding]) => (
          <AppTouchableOpacity
            key={name}
            style={global.wrappedButton}
            onPress={() => dispatch(configItemChanged('styles', branding))}
          >
            <Text style={global.wrappedTextButtonLabel}>{name}</Text>
          </AppTouchableOpacity>
        ))}
      </View>
      <View style={styles.row}>
        {Object.entries(global).map(([name, style]) => (
          <StyleSample key={name} name={name} style={style} />
        ))}
      </View>
    </>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 } });
