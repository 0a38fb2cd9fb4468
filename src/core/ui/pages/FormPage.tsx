import { type ReactNode, useState } from 'react';
import type { CoreButtonProps } from '../CoreButton';
import { CoreScrollView } from '../CoreScrollView';
import { CoreView } from '../CoreView';
import { DefaultScrollViewPadding } from '../scrollInsets';
import { PageTitle, useTitleScroll } from './pageTitle';

type Props = {
  title: string;
  description?: string;
  /** Why it can't be sent yet. The button is faded, and says so when it is pressed. */
  missing?: string;
  /** Marks what else is wrong when the button says that. */
  validate?: () => void;
  button: CoreButtonProps;
  secondaryButton?: CoreButtonProps;
  finePrint?: string;
  /** Fields, one above the other. */
  children?: ReactNode;
};

/** What the customer fills in and sends. */
export function FormPage({ title, description, missing, validate, button, secondaryButton, finePrint, children }: Props) {
  const onScroll = useTitleScroll();
  const [isAsked, setIsAsked] = useState(false);
  const showMissing = () => {
    setIsAsked(true);
    validate?.();
  };
  return (
    <CoreScrollView
      onScroll={onScroll}
      // What is on its way stays as it was at the press.
      pointerEvents={button.loading ? 'none' : 'auto'}
      contentContainerStyle={{ paddingHorizontal: DefaultScrollViewPadding, gap: 20 }}
      bottomActionsProps={{
        description: isAsked ? missing : undefined,
        primaryButton: {
          ...button,
          faded: missing !== undefined,
          onPress: missing === undefined ? button.onPress : showMissing,
        },
        secondaryButton,
        finePrint,
      }}
    >
      <PageTitle description={description}>{title}</PageTitle>
      <CoreView gap={12}>{children}</CoreView>
    </CoreScrollView>
  );
}
