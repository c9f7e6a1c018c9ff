import { themed } from '~/resources/themed';
import { elevated } from './elevated';

export const BannerMinHeight = 53;

export const messageBannerStyles = themed((theme) => {
  const text = { fontSize: 14, lineHeight: 18, textAlign: 'center' } as const;
  return {
    messageBar: {
      position: 'absolute',
      top: 0,
      left: 0,
      right: 0,
      minHeight: 59,
      justifyContent: 'center',
      paddingTop: 17,
      paddingBottom: 18,
      paddingHorizontal: 40,
      ...elevated(100),
      backgroundColor: theme.bannerBackgroundColor,
    },
    textBox: { ...text, color: theme.backgroundColor, fontFamily: theme.fontFamilyMedium, letterSpacing: 0 },
    richElementView: { flexDirection: 'row', justifyContent: 'center' },
    newItemsBannerView: {
      minHeight: BannerMinHeight,
      paddingTop: 18,
      paddingBottom: 17,
      paddingHorizontal: 40,
      backgroundColor: theme.reminderBannerBackgroundColor,
    },
    newItemsBannerText: { ...text, color: theme.pitchBlackColor, fontFamily: theme.fontFamilyRegular },
  };
});
