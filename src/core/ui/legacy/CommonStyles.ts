import { StyleSheet } from 'react-native';

export const CommonStyles = StyleSheet.create({
  flex1: { flex: 1 },
  flexShrink1: { flexShrink: 1 },
  flexGrow1: { flexGrow: 1 },
  alignSelfCenter: { alignSelf: 'center' },
  alignSelfFlexStart: { alignSelf: 'flex-start' },
  disabled: { opacity: 0.5 },
  defaultMarginTop: { marginTop: 20 },
  defaultMarginBottom: { marginBottom: 20 },
  defaultMarginHorizontal: { marginHorizontal: 20 },
  defaultPaddingHorizontal: { paddingHorizontal: 20 },
  textAlignCenter: { textAlign: 'center' },
});
