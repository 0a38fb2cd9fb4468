import type { ComponentType } from 'react';
import { type Translate } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton, CoreButtonPresetConfigs, type CoreButtonProps } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { useIsTextLarge } from '@/core/ui/fontScale';
import type { ColorCode } from '@/core/ui/palettes';
import type { FlyoutPresentation } from './flyoutPresentation';

type Presentation = FlyoutPresentation['type'];

export type FlyoutHeaderOptions<ContentProps extends object> = {
  /** `numberOfLines` 0 lets the title be as long as it is. */
  getTitle?: (
    translate: Translate,
    props: ContentProps,
    presentation: Presentation,
  ) => string | { text: string; numberOfLines?: number } | undefined;
  getDescription?: (translate: Translate, props: ContentProps) => string | undefined;
  headerVisibility?: 'always' | 'never' | ((props: ContentProps, presentation: Presentation) => 'always' | 'never');
  /** Stands in for the title's text. */
  TitleComponent?: ComponentType<ContentProps>;
  titleTestID?: string;
  buttons?: readonly ComponentType<ContentProps>[];
};

type CloseButtonProps = Omit<CoreButtonProps, 'onPress'> & { close?: () => void; onPress?: () => void; color?: ColorCode };

export function FlyoutHeaderCloseButton({ close, onPress = close, color, ...props }: CloseButtonProps) {
  const translate = useTranslate();
  return (
    <CoreButton.Icon
      icon="ic_close"
      iconSize={32}
      testID="screen-header-close-button"
      aria-label={translate('Accessibility.close')}
      {...props}
      iconColor={color}
      onPress={() => onPress?.()}
    />
  );
}

const BUTTON_SIZE = CoreButtonPresetConfigs.Icon().height;

type Content = {
  title?: { text: string; numberOfLines?: number };
  description?: string;
  hasClose: boolean;
};

/** What the header shows; nothing when there is none. A dialog has a close button; a sheet is drawn away, a popover left. */
export function getFlyoutHeaderContent<ContentProps extends object>(
  header: FlyoutHeaderOptions<ContentProps> | undefined,
  contentProps: ContentProps,
  presentation: Presentation,
  translate: Translate,
): Content | undefined {
  if (!header) return undefined;
  const { getTitle, getDescription, headerVisibility = 'always', TitleComponent, buttons = [] } = header;
  const visibility = typeof headerVisibility === 'function' ? headerVisibility(contentProps, presentation) : headerVisibility;
  if (visibility === 'never') return undefined;
  const given = getTitle?.(translate, contentProps, presentation);
  const title = typeof given === 'string' ? { text: given, numberOfLines: 1 } : given;
  const description = getDescription?.(translate, contentProps);
  const hasClose = presentation === 'modal';
  return title?.text || description || TitleComponent || buttons.length > 0 || hasClose ? { title, description, hasClose } : undefined;
}

/** The title between equally wide sides. */
export function FlyoutHeader<ContentProps extends object>({
  header: { TitleComponent, titleTestID, buttons = [] },
  content: { title, description, hasClose },
  contentProps,
  close,
}: {
  header: FlyoutHeaderOptions<ContentProps>;
  content: Content;
  contentProps: ContentProps;
  close: () => void;
}) {
  const isTextLarge = useIsTextLarge();
  const sideWidth = Math.max(buttons.length, hasClose ? 1 : 0) * BUTTON_SIZE;
  return (
    <CoreRow minHeight={BUTTON_SIZE} marginHorizontal={10} marginBottom={10} gap={4}>
      <CoreView width={sideWidth}>{hasClose && <FlyoutHeaderCloseButton close={close} />}</CoreView>
      <CoreView flex={1} paddingHorizontal={sideWidth > 0 ? 0 : 10}>
        {TitleComponent ? (
          <TitleComponent {...contentProps} />
        ) : title?.text ? (
          <CoreText.ContentTitle
            plain
            role="heading"
            testID={titleTestID}
            textAlign="center"
            lineHeight="compact"
            numberOfLines={isTextLarge && title.numberOfLines === 1 ? 2 : title.numberOfLines || undefined}
          >
            {title.text}
          </CoreText.ContentTitle>
        ) : null}
        {description ? (
          <CoreText.Caption plain textAlign="center" lineHeight="compact" numberOfLines={1}>
            {description}
          </CoreText.Caption>
        ) : null}
      </CoreView>
      <CoreView width={sideWidth} flexDirection="row" justifyContent="flex-end">
        {buttons.map((Button, index) => (
          <Button key={index} {...contentProps} />
        ))}
      </CoreView>
    </CoreRow>
  );
}
