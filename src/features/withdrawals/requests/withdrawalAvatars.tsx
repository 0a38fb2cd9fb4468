import type { ReactNode } from 'react';
import type { PaymentMethodType } from '@/core/schemas/depositMethods';
import { AvatarBorderRadius } from '@/core/ui/Avatar';
import { CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { type ColorName } from '@/core/ui/palettes';
import { PaymentMethodAvatar } from '@/features/payments/PaymentMethodAvatar';
import { CutoutMask } from '@/platform/CutoutMask';
import type { WithdrawalStatus } from '../activeWithdrawals';

/** What lies over an avatar is set apart from it by a gap: "transparent" shows what is behind both. */
export type GapColor = ColorName | 'transparent';

const GAP = 2;

const sizes = {
  regular: { avatar: 50, icon: 20, right: 6, bottom: 7, drawing: 'large' },
  compact: { avatar: 40, icon: 16, right: 4, bottom: 4, drawing: 'small' },
} as const;

const drawings: Record<WithdrawalStatus, string> = {
  PENDING: 'pending',
  PROCESSING: 'processing',
  UNDER_REVIEW: 'processing',
  ACTION_REQUIRED: 'action-required',
  REJECTED: 'failed',
  FAILED: 'failed',
  CANCELLED: 'cancelled',
  PARTIALLY_EXECUTED: 'partially-executed',
  EXECUTED: 'executed',
};

const circle = (x: number, y: number, r: number) => `M${x - r} ${y}a${r} ${r} 0 1 0 ${2 * r} 0a${r} ${r} 0 1 0 ${-2 * r} 0Z`;
const roundedSquare = (start: number, side: number, r: number) => {
  const edge = side - 2 * r;
  return `M${start + r} ${start}h${edge}a${r} ${r} 0 0 1 ${r} ${r}v${edge}a${r} ${r} 0 0 1 ${-r} ${r}h${-edge}a${r} ${r} 0 0 1 ${-r} ${-r}v${-edge}a${r} ${r} 0 0 1 ${r} ${-r}Z`;
};

function WithGap({ size, shape, isCut, children }: { size: number; shape: string; isCut: boolean; children: ReactNode }) {
  if (!isCut) return children;
  return (
    <CutoutMask width={size} height={size} shape={shape}>
      {children}
    </CutoutMask>
  );
}

type SingleProps = {
  methodType: PaymentMethodType;
  methodLogoUrl?: string | null;
  status: WithdrawalStatus;
  size: keyof typeof sizes;
  gapColor: GapColor;
};

/** Where the money goes, and how far it is. */
function SingleWithdrawalAvatar({ methodType, methodLogoUrl, status, size, gapColor }: SingleProps) {
  const { avatar, icon, right, bottom, drawing } = sizes[size];
  const radius = icon / 2 + GAP;
  const isCut = gapColor === 'transparent';
  return (
    <CoreView width={avatar} height={avatar}>
      <WithGap size={avatar} shape={circle(avatar + right - icon / 2, avatar + bottom - icon / 2, radius)} isCut={isCut}>
        <PaymentMethodAvatar paymentMethodType={methodType} logoUrl={methodLogoUrl} size={avatar} />
      </WithGap>
      <CoreView
        position="absolute"
        right={-right - GAP}
        bottom={-bottom - GAP}
        padding={GAP}
        borderRadius={radius}
        backgroundColor={isCut ? undefined : gapColor}
      >
        <Icon name={`order-status-type-${drawings[status]}-size-${drawing}`} size={icon} />
      </CoreView>
    </CoreView>
  );
}

const BOX = 40;
const SMALL = 24;
const SMALL_GAP = { start: BOX - SMALL - GAP, side: SMALL + 2 * GAP, radius: AvatarBorderRadius(false, SMALL + GAP) };

type MultipleProps = {
  topLeftMethodType: PaymentMethodType;
  topLeftLogoUrl?: string | null;
  bottomRightMethodType: PaymentMethodType;
  bottomRightLogoUrl?: string | null;
  gapColor: GapColor;
};

function MultipleWithdrawalsAvatar({
  topLeftMethodType,
  topLeftLogoUrl,
  bottomRightMethodType,
  bottomRightLogoUrl,
  gapColor,
}: MultipleProps) {
  const { start, side, radius } = SMALL_GAP;
  const isCut = gapColor === 'transparent';
  return (
    <CoreView width={BOX} height={BOX}>
      <WithGap size={SMALL} shape={roundedSquare(start, side, radius)} isCut={isCut}>
        <PaymentMethodAvatar paymentMethodType={topLeftMethodType} logoUrl={topLeftLogoUrl} size={SMALL} />
      </WithGap>
      <CoreView
        position="absolute"
        left={start}
        top={start}
        padding={GAP}
        borderRadius={radius}
        backgroundColor={isCut ? undefined : gapColor}
      >
        <PaymentMethodAvatar paymentMethodType={bottomRightMethodType} logoUrl={bottomRightLogoUrl} size={SMALL} />
      </CoreView>
    </CoreView>
  );
}

export const WithdrawalAvatar = { Single: SingleWithdrawalAvatar, Multiple: MultipleWithdrawalsAvatar };
