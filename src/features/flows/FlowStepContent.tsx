import type { ReactNode, Ref } from 'react';
import type { ScrollViewInstance, StyleProp, ViewStyle } from 'react-native';
import type { BottomActionsProps } from '@/core/ui/BottomActions';
import { SelectableList, type SelectableListProps } from '@/core/ui/components/SelectableList';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import type { FlowStepId } from './flowDefinitions';
import { useFlowNextButton } from './FlowNextButton';

type Frame = {
  route: { name: FlowStepId };
  testID?: string;
  /** The step's question: see `FlowContentTitle`. */
  headerContent?: ReactNode;
  /** Without it there is no main button. */
  onNextPress?: () => void;
  nextButtonCustomText?: string;
  isNextEnabled?: boolean;
  isNextLoading?: boolean;
  /** Beside the main button. */
  bottomActionsProps?: BottomActionsProps;
};

type FreeProps = Frame & {
  contentType: 'freeform';
  /** Short content stands in the middle. */
  centerContentWhenNotScrollable?: boolean;
  contentContainerStyle?: StyleProp<ViewStyle>;
  scrollViewRef?: Ref<ScrollViewInstance>;
  children?: ReactNode;
};

type ListProps = Frame & {
  contentType: 'selectable-list';
  selectableListProps: Omit<SelectableListProps, 'noScroll'>;
};

/** A step's question, and a few words on it. */
export function FlowContentTitle({ title, description, testID }: { title: string; description?: string; testID?: string }) {
  return (
    <CoreView gap={5} paddingBottom={20}>
      <CoreText.Heading lineHeight="compact" role="heading" testID={testID}>
        {title}
      </CoreText.Heading>
      {description ? <CoreText.ContentLight>{description}</CoreText.ContentLight> : null}
    </CoreView>
  );
}

/** The frame of a step's screen: its question, what answers it, and the button that leads on. */
export function FlowStepContent(props: FreeProps | ListProps) {
  const { route, testID = route.name, headerContent, onNextPress, bottomActionsProps, isNextLoading, nextButtonCustomText } = props;
  const isChosen = props.contentType === 'freeform' || props.selectableListProps.selectedItemId !== undefined;
  const primaryButton = useFlowNextButton({
    customText: nextButtonCustomText,
    isEnabled: props.isNextEnabled ?? isChosen,
    isLoading: isNextLoading,
    onPress: onNextPress,
  });
  const isCentered = props.contentType === 'freeform' && props.centerContentWhenNotScrollable;
  return (
    <CoreScrollView
      testID={testID}
      ref={props.contentType === 'freeform' ? props.scrollViewRef : undefined}
      contentContainerStyle={[
        { padding: DefaultScrollViewPadding, flexGrow: 1, justifyContent: isCentered ? 'center' : undefined },
        props.contentType === 'freeform' && props.contentContainerStyle,
      ]}
      bottomActionsProps={onNextPress ? { ...bottomActionsProps, primaryButton } : bottomActionsProps}
    >
      {headerContent}
      {props.contentType === 'freeform' ? props.children : <SelectableList {...props.selectableListProps} noScroll />}
    </CoreScrollView>
  );
}
