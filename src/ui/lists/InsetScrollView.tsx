export { ScrollView as InsetScrollView } from 'react-native';
