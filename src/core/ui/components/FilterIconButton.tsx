import { memo } from 'react';
import Svg, { Path } from 'react-native-svg';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreView, type CoreViewProps } from '../CoreView';
import { Icon } from '../Icon';
import { useColors } from '../theme';

export const FilterIconContainerSize = 32;

/** A disc with three slits: the filter's lines show through it. */
const ACTIVE = 'M16 4a12 12 0 1 0 0 24a12 12 0 1 0 0-24ZM9 13h14v1H9ZM11 16h10v1H11ZM13 19h6v1h-6Z';

/** Opens the filters, and shows whether any is set. */
export const FilterIconButton = memo(function FilterIconButton({ hasSelection, ...props }: CoreViewProps & { hasSelection: boolean }) {
  const { brand } = useColors();
  const translate = useTranslate();
  return (
    <CoreView
      testID="filter-icon-button"
      aria-label={translate('UIControls.filters')}
      {...props}
      width={FilterIconContainerSize}
      height={FilterIconContainerSize}
      borderRadius={FilterIconContainerSize / 2}
    >
      {hasSelection ? (
        <Svg aria-hidden width={FilterIconContainerSize} height={FilterIconContainerSize} viewBox="0 0 32 32">
          <Path d={ACTIVE} fill={brand} fillRule="evenodd" />
        </Svg>
      ) : (
        <Icon name="filter-selected-no" size={22} containerSize={FilterIconContainerSize} color="icon" />
      )}
    </CoreView>
  );
});
