/** The wording of forwarding depends on the kind of phone, and this app runs on one. */
export const platform = 'android';
export type ForwardingPlatform = typeof platform;

/** The measures and type roles that the forwarding pages share. */
export const look = {
  inset: 4,
  cardRadius: 20,
  stack: 2,
  rowTitle: 'bodyLarge',
  rowDetail: 'bodyMedium',
  cardTitle: 'titleMedium',
  lineNumber: 'titleLarge',
  lineWeight: '400',
  sectionTitle: 'titleSmall',
  sectionColor: 'tintText',
  link: 'labelLarge',
  bannerTitle: 'titleSmall',
} as const;
