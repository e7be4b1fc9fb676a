import { View } from 'react-native';
export const MoreScreen = () => <View />;
