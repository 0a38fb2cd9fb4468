import { StyleSheet, TextInput } from 'react-native';
import { type EndpointDevOptions, EndpointDevOptionsSchema } from '@/core/api/endpointDevOptions';
import type { Route } from '@/core/api/endpointTypes';
import { CoreText, CoreTextPresetConfigs } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { getFontPropertiesForWeight } from '@/core/ui/fonts';
import { useColors } from '@/core/ui/theme';

type EndpointOptionsProps = {
  route: Pick<Route, 'name' | 'method' | 'path'>;
  devOptions: EndpointDevOptions;
  onDevOptionsChange: (devOptions: EndpointDevOptions) => void;
};

/** How a developer slows one endpoint down or lets it fail. */
export function EndpointOptions({ route, devOptions, onDevOptionsChange }: EndpointOptionsProps) {
  const colors = useColors();

  const renderInput = (label: string, name: keyof EndpointDevOptions, unit: string) => {
    const change = (text: string) => {
      const next = EndpointDevOptionsSchema.safeParse({ ...devOptions, [name]: text === '' ? 0 : parseInt(text, 10) });
      if (next.success && next.data[name] !== devOptions[name]) onDevOptionsChange(next.data);
    };
    return (
      <CoreRow justifyContent="center">
        <CoreText.ContentRegular>{label}: </CoreText.ContentRegular>
        <TextInput
          aria-label={label}
          value={String(devOptions[name])}
          onChangeText={change}
          inputMode="numeric"
          selectTextOnFocus
          autoCorrect={false}
          autoCapitalize="none"
          autoComplete="off"
          disableFullscreenUI
          style={{
            minWidth: 44,
            textAlign: 'center',
            fontSize: CoreTextPresetConfigs.ContentRegular().fontSize,
            ...getFontPropertiesForWeight(420, true),
            color: devOptions[name] ? colors.brand : colors.text1,
          }}
        />
        <CoreText.ContentRegular> {unit}</CoreText.ContentRegular>
      </CoreRow>
    );
  };

  return (
    <CoreView
      gap={5}
      paddingVertical={15}
      paddingHorizontal={20}
      borderBottomWidth={StyleSheet.hairlineWidth}
      borderBottomColor={colors.stroke}
    >
      <CoreText.ContentStrong textAlign="center" selectable>
        {route.name}
      </CoreText.ContentStrong>
      <CoreText.DescriptionRegular textAlign="center" selectable color="text2">
        {route.method} {route.path}
      </CoreText.DescriptionRegular>
      {renderInput('Delay', 'delayMs', 'ms')}
      {renderInput('Error chance', 'errorChance', '%')}
    </CoreView>
  );
}
