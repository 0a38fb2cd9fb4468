export { useStepState } from '@/features/flows/useStepState';
