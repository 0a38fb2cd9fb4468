import { type ComponentType, type ReactNode, useState } from 'react';
import { CoreAnimations } from '@/core/ui/CoreAnimations';

type Props = { isPresent: boolean; Placeholder: ComponentType; children: ReactNode };

/** Lets a value fade in when it comes; from then on its changes are drawn at once, until it goes away again. */
export function FadeInFirst({ isPresent, Placeholder, children }: Props) {
  const [hasFadedIn, setHasFadedIn] = useState(isPresent);
  if (hasFadedIn && !isPresent) setHasFadedIn(false);
  if (hasFadedIn && isPresent) return children;
  return (
    <CoreAnimations.FadeInOut
      condition={isPresent}
      FalseComponent={Placeholder}
      onFadeDidComplete={setHasFadedIn}
      trueComponentAlignItems="flex-end"
      falseComponentAlignItems="flex-end"
      falseComponentJustifyContent="flex-end"
    >
      {children}
    </CoreAnimations.FadeInOut>
  );
}
