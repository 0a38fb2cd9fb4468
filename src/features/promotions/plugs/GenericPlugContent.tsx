import { memo } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { CoreButton, CoreButtonPresetConfigs } from '@/core/ui/CoreButton';
import { CoreImage } from '@/core/ui/CoreImage';
import { CoreText, CoreTextPresetConfigs } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { overPreset } from '@/core/ui/overPreset';
import type { ColorCode, Palette } from '@/core/ui/palettes';
import { Tag } from '@/core/ui/Tag';
import { useColors, useThemeContentType } from '@/core/ui/theme';
import type { GenericPlug, GenericPlugElement, GenericPlugView } from '../plugSchemas';
import { usePlugTranslate } from '../plugTexts';
import { usePlugNavigation } from './usePlugNavigation';
import { usePrefetchPlugNavigation } from './usePrefetchPlugNavigation';

/** Of the palette, where it has one of that name. */
export function getColorFromString(palette: Palette, value: string | null | undefined): ColorCode | undefined {
  if (!value) return undefined;
  return Object.hasOwn(palette, value) ? palette[value as keyof Palette] : (value as ColorCode);
}

/** Called after a press in the plug was carried out. */
type Presses = { onButtonPress?: () => void };
type ElementProps<Type extends GenericPlugElement['type']> = Presses & Pick<Extract<GenericPlugElement, { type: Type }>, 'props'>;

const logPress = (buttonId: string) => AmplitudeLogger.logEvent('generic-plug-button-press', { buttonId });

const ViewElement = memo(function ViewElement({ props: element, onButtonPress }: Presses & Pick<GenericPlugView, 'props'>) {
  const { id, navigation, children, ...props } = element;
  const colors = useColors();
  const { execute, isLoading } = usePlugNavigation(navigation, onButtonPress);
  usePrefetchPlugNavigation(navigation);
  const press = () => {
    if (isLoading) return;
    if (id) logPress(id);
    return execute();
  };
  return (
    <CoreView
      {...props}
      borderColor={getColorFromString(colors, props.borderColor)}
      backgroundColor={getColorFromString(colors, props.backgroundColor)}
      onPress={navigation && press}
    >
      {children.map((element, index) => (
        <GenericPlugContentElement key={index} element={element} onButtonPress={onButtonPress} />
      ))}
    </CoreView>
  );
});

const TextElement = memo(function TextElement({ props }: ElementProps<'text'>) {
  const { key, params, navigation, preset, fontSize, weight, lineHeight, color, textTransform, ...rest } = props;
  const colors = useColors();
  const translate = usePlugTranslate();
  const { execute } = usePlugNavigation(navigation);
  const look = preset === 'Master' ? {} : CoreTextPresetConfigs[preset](colors);
  const text = translate(key, params);
  // Half an amount would be a wrong one.
  const isFigure = /\d/.test(text) && !text.includes(' ');
  return (
    <CoreText.Master
      {...overPreset(look, {
        fontSize: fontSize ?? undefined,
        weight: weight ?? undefined,
        lineHeight: lineHeight ?? undefined,
        color: getColorFromString(colors, color),
        textTransform: textTransform ?? undefined,
      })}
      {...(isFigure && { numberOfLines: 1, adjustsFontSizeToFit: true })}
      {...rest}
      onLinkPress={
        navigation &&
        (() => {
          void execute();
          return true;
        })
      }
    >
      {text}
    </CoreText.Master>
  );
});

const ButtonElement = memo(function ButtonElement({ props: element, onButtonPress }: ElementProps<'button'>) {
  const { id, navigation, preset, text, textParams, iconColor, ...props } = element;
  const colors = useColors();
  const translate = usePlugTranslate();
  const { execute, isLoading } = usePlugNavigation(navigation, onButtonPress);
  usePrefetchPlugNavigation(navigation);
  return (
    <CoreButton.Master
      {...overPreset(CoreButtonPresetConfigs[preset](colors), { ...props, iconColor: getColorFromString(colors, iconColor) })}
      text={translate(text, textParams)}
      loading={isLoading}
      testID={`plug-button-${id}`}
      onPress={() => {
        logPress(id);
        return execute();
      }}
    />
  );
});

const TagElement = memo(function TagElement({ props: element, onButtonPress }: ElementProps<'tag'>) {
  const { id, navigation, preset, text, textParams, ...props } = element;
  const colors = useColors();
  const translate = usePlugTranslate();
  const { execute, isLoading } = usePlugNavigation(navigation, onButtonPress);
  const PresetTag = Tag[preset];
  const press = () => {
    if (id) logPress(id);
    return execute();
  };
  return (
    <PresetTag
      {...props}
      text={text && translate(text, textParams)}
      leftIconColor={getColorFromString(colors, props.leftIconColor)}
      rightIconColor={getColorFromString(colors, props.rightIconColor)}
      backgroundColor={getColorFromString(colors, props.backgroundColor)}
      selectedBackgroundColor={getColorFromString(colors, props.selectedBackgroundColor)}
      loading={isLoading}
      onPress={navigation && press}
    />
  );
});

const ImageElement = memo(function ImageElement({ props: { width, height, source } }: ElementProps<'image'>) {
  return <CoreImage source={source[useThemeContentType()]} width={width} height={height} />;
});

const IconElement = memo(function IconElement({ props: { name, size, containerSize, color } }: ElementProps<'icon'>) {
  return <Icon name={name} size={size} containerSize={containerSize} colorStr={getColorFromString(useColors(), color)} />;
});

export function GenericPlugContentElement({ element, onButtonPress }: Presses & { element: GenericPlugElement }) {
  switch (element.type) {
    case 'view':
      return <ViewElement props={element.props} onButtonPress={onButtonPress} />;
    case 'text':
      return <TextElement props={element.props} />;
    case 'button':
      return <ButtonElement props={element.props} onButtonPress={onButtonPress} />;
    case 'tag':
      return <TagElement props={element.props} onButtonPress={onButtonPress} />;
    case 'image':
      return <ImageElement props={element.props} />;
    case 'icon':
      return <IconElement props={element.props} />;
    default:
      return null;
  }
}

export const GenericPlugContent = ({ plug, onButtonPress }: Presses & { plug: GenericPlug }) => (
  <GenericPlugContentElement element={plug.params.content} onButtonPress={onButtonPress} />
);
