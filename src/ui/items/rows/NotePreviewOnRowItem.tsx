import { getLocalizedConstants } from '~/resources/constants';
import { themed } from '~/resources/themed';
import { Text } from '~/ui/kit/text/Text';

export const NotePreviewOnRowItem = ({ note }: { note: string }) =>
  note === '' ? null : (
    <Text style={styles().note} numberOfLines={1}>
      {`${getLocalizedConstants().NSL_NOTE_TITLE}: ${note}`}
    </Text>
  );

const styles = themed((theme) => ({ note: { color: theme.secondaryTextColor, fontSize: 11, lineHeight: 14 } }));
