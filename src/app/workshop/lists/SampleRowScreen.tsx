import type { NavigationProp, ParamListBase, RouteProp } from '@react-navigation/native';
import { Text, View } from 'react-native';

import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';

interface Props {
  navigation: NavigationProp<ParamListBase>;
  route: RouteProp<ParamListBase>;
}

/** Opened from a row: the list is to be found where it was left. */
export function SampleRowScreen({ navigation, route }: Props) {
  const { global } = useTheme();
  return (
    <View style={[global.container, { padding: 16, gap: 16 }]}>
      <Text style={global.title}>{(route.params as { title: string }).title}</Text>
      <AppButton global={global} label="Back to the list" onPress={() => navigation.goBack()} />
    </View>
  );
}
