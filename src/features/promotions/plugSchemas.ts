import { z } from 'zod';
import { RequiredTradingTypeSchema, SubSystemSchema } from '@/core/schemas/accountKinds';
import type { CoreButtonPresetConfigs } from '@/core/ui/CoreButton';
import type { CoreTextPresetConfigs } from '@/core/ui/CoreText';
import { FontWeightSchema } from '@/core/ui/fonts';
import type { Tag } from '@/core/ui/Tag';

/** "modal" and "flyout" are no places on a screen: what stands there is presented by itself. */
export const PlugLocationSchema = z.enum([
  'modal',
  'flyout',
  'portfolio-header',
  'home-tab',
  'more-tab-header',
  'social-pies-tab',
  'cards-dashboard',
  'withdraw-funds',
  'portfolio-transfers-outgoing-tab',
  'cash-isa-home',
  'tradable-instrument-header',
]);
export type PlugLocation = z.infer<typeof PlugLocationSchema>;

export const PlugPlatformSchema = z.enum(['ios', 'android', 'web']);

const key = z.string();
const values = z.record(z.string(), z.unknown()).optional();
const color = z.string().describe('A hex value or a color name from our color scheme (e.g. "altBackground")').optional();

export const PlugImageSchema = z.object({
  width: z.number().describe('Width of the image asset, as the image-import generator gives it'),
  height: z.number().describe('Height of the image asset, as the image-import generator gives it'),
  source: z
    .object({ light: z.string(), dark: z.string() })
    .describe('Addresses in the cloud object storage to which the image-import generator uploads'),
});
export type PlugImage = z.infer<typeof PlugImageSchema>;

const PlugNavigationEndpointSchema = z.object({ method: z.enum(['GET', 'POST', 'DELETE', 'PUT', 'PATCH', 'HEAD']), path: z.string() });
export type PlugNavigationEndpoint = z.infer<typeof PlugNavigationEndpointSchema>;

const PlugLinkNavigationSchema = z.object({ payload: z.object({ url: z.string() }) });
const PlugInternalNavigationSchema = z.object({
  payload: z.lazy((): z.ZodType => GenericPlugSchema.extend({ location: z.literal('modal') })),
});

/** What a press leads to. Its payload stays as it came: whoever opens the target reads it. */
export const PlugNavigationSchema = z
  .object({
    screen: z.string().optional(),
    payload: values,
    tradingType: RequiredTradingTypeSchema.optional(),
    subSystem: SubSystemSchema.optional(),
    endpoint: PlugNavigationEndpointSchema.optional(),
  })
  .superRefine((navigation, context) => {
    const stricter =
      navigation.screen === 'link' ? PlugLinkNavigationSchema : navigation.screen === 'plug' ? PlugInternalNavigationSchema : undefined;
    for (const { message, path } of stricter?.safeParse(navigation).error?.issues ?? [])
      context.addIssue({ code: 'custom', message, path });
  });
export type PlugNavigation = z.infer<typeof PlugNavigationSchema>;
const navigation = PlugNavigationSchema.optional();

const length = z.union([z.number(), z.literal('auto'), z.templateLiteral([z.number(), '%'])]).optional();
const number = z.number().optional();
const margins = {
  margin: length,
  marginTop: length,
  marginRight: length,
  marginBottom: length,
  marginLeft: length,
  marginHorizontal: length,
  marginVertical: length,
};
const textTransform = z.enum(['none', 'capitalize', 'uppercase', 'lowercase']).optional();
const textPresets = [
  'Heading',
  'Subheading',
  'ContentTitle',
  'ContentLight',
  'ContentRegular',
  'ContentStrong',
  'DescriptionLight',
  'DescriptionRegular',
  'DescriptionStrong',
  'FinePrint',
  'FinePrintStrong',
  'Caption',
  'CaptionStrong',
  'TinyCaption',
] as const satisfies (keyof typeof CoreTextPresetConfigs)[];
const buttonPresets = [
  'Primary',
  'PrimarySmall',
  'PrimaryTiny',
  'Secondary',
  'SecondarySmall',
  'SecondaryTiny',
  'Outlined',
  'OutlinedSmall',
  'OutlinedTiny',
  'LinkSmall',
  'TextMedium',
  'Icon',
] as const satisfies (keyof typeof CoreButtonPresetConfigs)[];
const tagPresets = ['Small', 'SmallArrow', 'Large', 'LargeArrow', 'Master'] as const satisfies (keyof typeof Tag)[];

const ViewPropsSchema = z.object({
  id: z.string().optional(),
  navigation,
  flex: number,
  flexShrink: number,
  flexGrow: number,
  flexDirection: z.enum(['row', 'column', 'row-reverse', 'column-reverse']).optional(),
  gap: number,
  position: z.enum(['absolute', 'relative', 'static']).optional(),
  top: length,
  right: length,
  bottom: length,
  left: length,
  ...margins,
  padding: length,
  paddingTop: length,
  paddingRight: length,
  paddingBottom: length,
  paddingLeft: length,
  paddingHorizontal: length,
  paddingVertical: length,
  alignItems: z.enum(['flex-start', 'flex-end', 'center', 'stretch', 'baseline']).optional(),
  justifyContent: z.enum(['flex-start', 'flex-end', 'center', 'space-between', 'space-around', 'space-evenly']).optional(),
  width: length,
  height: length,
  borderRadius: number,
  borderWidth: number,
  borderColor: color,
  opacity: number,
  backgroundColor: color,
});

const TextElementSchema = z.object({
  type: z.literal('text'),
  props: z.object({
    key,
    params: values,
    preset: z.enum(['Master', ...textPresets]),
    fontSize: z.number().nullish(),
    // One that the typeface lacks is left to the preset.
    weight: FontWeightSchema.nullish().catch(undefined),
    lineHeight: z.union([z.enum(['regular', 'compact', 'inherited']), z.number()]).nullish(),
    color: color.nullable(),
    textTransform: textTransform.nullable(),
    numberOfLines: number,
    flexShrink: number,
    flexGrow: number,
    textAlign: z.enum(['auto', 'left', 'right', 'center', 'justify']).optional(),
    ...margins,
    navigation,
  }),
});

const ButtonElementSchema = z.object({
  type: z.literal('button'),
  props: z.object({
    id: z.string(),
    preset: z.enum(buttonPresets),
    text: key,
    textParams: values,
    hug: z.boolean().optional(),
    icon: z.string().optional(),
    iconSize: number,
    iconColor: color,
    ...margins,
    navigation,
  }),
});

const TagElementSchema = z.object({
  type: z.literal('tag'),
  props: z.object({
    id: z.string().optional(),
    preset: z.enum(tagPresets),
    text: key.optional(),
    textParams: values,
    stroke: z.boolean().optional(),
    selected: z.boolean().optional(),
    leftIcon: z.string().optional(),
    leftIconSize: number,
    leftIconColor: color,
    rightIcon: z.string().optional(),
    rightIconSize: number,
    rightIconColor: color,
    borderRadius: number,
    backgroundColor: color,
    selectedBackgroundColor: color,
    navigation,
  }),
});

const ImageElementSchema = z.object({ type: z.literal('image'), props: PlugImageSchema });
const IconElementSchema = z.object({
  type: z.literal('icon'),
  props: z.object({ name: z.string(), size: z.number(), containerSize: number, color }),
});

const leaves = [TextElementSchema, ButtonElementSchema, TagElementSchema, ImageElementSchema, IconElementSchema] as const;
export type GenericPlugView = { type: 'view'; props: z.infer<typeof ViewPropsSchema> & { children: GenericPlugElement[] } };
export type GenericPlugElement = GenericPlugView | z.infer<(typeof leaves)[number]>;

export const GenericPlugElementSchema: z.ZodType<GenericPlugElement> = z.lazy(() =>
  z.discriminatedUnion('type', [
    z.object({ type: z.literal('view'), props: ViewPropsSchema.extend({ children: z.array(GenericPlugElementSchema) }) }),
    ...leaves,
  ]),
);

const common = {
  name: z.string(),
  minFrontendVersion: z.string().optional(),
  priority: z.number().describe('Higher priority plugs are shown over low priority ones'),
  platforms: z.array(PlugPlatformSchema).optional(),
};
const button = z.object({ text: key, textParams: values, navigation });

export const PromoPlugSchema = z.object({
  ...common,
  type: z.literal('promo'),
  location: PlugLocationSchema,
  params: z.object({ text: key, description: key.optional(), buttonText: key.optional(), navigation }),
});
export type PromoPlug = z.infer<typeof PromoPlugSchema>;

export const BannerPlugSchema = z.object({
  ...common,
  type: z.literal('banner'),
  location: PlugLocationSchema,
  params: z.object({
    title: key,
    description: key,
    image: PlugImageSchema,
    dismissible: z.boolean().describe('Renders a X button at the corner of the banner'),
    imageToContainerWidthRatio: number,
    navigation: PlugNavigationSchema,
  }),
});
export type BannerPlug = z.infer<typeof BannerPlugSchema>;

export const GenericPlugSchema = z.object({
  ...common,
  type: z.literal('generic'),
  location: PlugLocationSchema,
  params: z.object({
    title: key.optional(),
    titleParams: values,
    dismissible: z.boolean().optional(),
    content: GenericPlugElementSchema,
    bottomActions: z
      .object({
        primaryButton: button.optional(),
        secondaryButton: button.optional(),
        tertiaryButton: button.optional(),
        finePrint: key.optional(),
        finePrintParams: values,
        description: key.optional(),
        descriptionParams: values,
        horizontal: z.boolean().optional(),
      })
      .optional(),
  }),
});
export type GenericPlug = z.infer<typeof GenericPlugSchema>;

const cache = z.enum(['always', 'wifi-only', 'never']).optional();
const storyButton = z.object({ text: key, textParams: values, navigation: PlugNavigationSchema });
const StoryPageSchema = z.object({
  name: z.string(),
  backgroundColor: color,
  theme: z.enum(['light', 'dark']),
  layout: z.enum(['full-screen', 'boxed']),
  media: z.discriminatedUnion('type', [
    z.object({ type: z.literal('image'), uriKey: z.string(), cache }),
    z.object({ type: z.literal('video'), uriKey: z.string(), noVolume: z.boolean().optional(), cache }),
  ]),
  title: key.optional(),
  titleParams: values,
  subtitle: key.optional(),
  subtitleParams: values,
  caption: key.optional(),
  captionParams: values,
  finePrint: key.optional(),
  finePrintParams: values,
  primaryButton: storyButton.optional(),
  secondaryButton: storyButton.optional(),
  horizontalButtons: z.boolean().optional(),
});
export type StoryPage = z.infer<typeof StoryPageSchema>;

const StoryParamsSchema = z.object({ pages: z.array(StoryPageSchema).min(1) });
export type StoryParams = z.infer<typeof StoryParamsSchema>;
export const isStoryPlugParams = (value: unknown): value is StoryParams => StoryParamsSchema.safeParse(value).success;

export const StoryPlugSchema = z.object({
  ...common,
  type: z.literal('story'),
  location: z.literal('modal'),
  params: StoryParamsSchema,
});

export const NavigationPlugSchema = z.object({
  ...common,
  type: z.literal('navigation'),
  location: z.literal('modal'),
  params: PlugNavigationSchema,
});

export const PlugSchema = z.discriminatedUnion('type', [
  PromoPlugSchema,
  BannerPlugSchema,
  GenericPlugSchema,
  StoryPlugSchema,
  NavigationPlugSchema,
]);
export type Plug = z.infer<typeof PlugSchema>;

export const PlugLocationConfigurationSchema = z.object({
  name: PlugLocationSchema,
  type: z.enum(['STACK', 'CAROUSEL', 'UNKNOWN']).catch('UNKNOWN'),
  automaticScrollSeconds: z.number().nullish(),
});
export type PlugLocationConfiguration = z.infer<typeof PlugLocationConfigurationSchema>;
