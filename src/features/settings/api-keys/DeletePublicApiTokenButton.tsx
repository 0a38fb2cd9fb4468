export const DeletePublicApiTokenButton = () => null;
