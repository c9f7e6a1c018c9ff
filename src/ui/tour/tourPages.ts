import { getLocalizedConstants } from '~/resources/constants';
import type { ImageKey } from '~/resources/imageTypes';

export type TourPage = {
  image: ImageKey;
  imageLabel: string;
  title: string;
  /** An array is shown as a numbered list. */
  content: string | readonly string[];
  buttonText: string;
  /** The accessibility hint of the button. */
  buttonHint: string;
};

export function tourPages(): readonly TourPage[] {
  const texts = getLocalizedConstants();
  return [
    {
      image: 'FTUX_V2_FIRST_IMAGE',
      imageLabel: texts.NSL_FTUX_V2_INTRO_PAGE_ACCESSIBILITY_TEXT,
      title: texts.NSL_FTUX_V2_INTRO_PAGE_TITLE,
      content: texts.NSL_FTUX_V2_INTRO_PAGE_CONTENT,
      buttonText: texts.NSL_FTUX_V2_INTRO_PAGE_BUTTON_TEXT,
      buttonHint: texts.NSL_FTUX_V2_INTRO_PAGE_BUTTON_ACCESSIBILITY_TEXT,
    },
    {
      image: 'FTUX_V2_SECOND_IMAGE',
      imageLabel: texts.NSL_FTUX_V2_INSTRUCTION_PAGE_ACCESSIBILITY_TEXT,
      title: texts.NSL_FTUX_V2_INSTRUCTION_PAGE_TITLE,
      content: [
        texts.NSL_FTUX_V2_INSTRUCTION_PAGE_CONTENT_1,
        texts.NSL_FTUX_V2_INSTRUCTION_PAGE_CONTENT_2,
        texts.NSL_FTUX_V2_INSTRUCTION_PAGE_CONTENT_3,
      ],
      buttonText: texts.NSL_FTUX_V2_INSTRUCTION_PAGE_BUTTON_TEXT,
      buttonHint: texts.NSL_FTUX_V2_INSTRUCTION_PAGE_BUTTON_ACCESSIBILITY_TEXT,
    },
  ];
}
