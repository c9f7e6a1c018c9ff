import { getLocalizedConstants, type LocalizedConstant } from '~/resources/constants';
import { getLocalizationManager } from '~/resources/current';
import type { IAppState } from '~/state/state';
import { type ShareListStatus, shareListStateSelector } from '~/state/uiState';

const failures: Readonly<Partial<Record<ShareListStatus, LocalizedConstant>>> = {
  NUMBER_OF_LISTS_PER_COLLABORATOR_LIMIT_EXCEEDED: 'PERMANENT_SHARE_DEEP_LINK_LIST_LIMIT_REACHED_ERROR_BANNER_MESSAGE',
  NUMBER_OF_COLLABORATORS_LIMIT_REACHED: 'PERMANENT_SHARE_DEEP_LINK_COLLAB_LIMIT_REACHED_ERROR_BANNER_MESSAGE',
};

/** The message about joining a shared list. Empty if the customer hasn't tried to join one. */
export function shareListBannerMessageSelector(state: IAppState): string {
  const { status, listName } = shareListStateSelector(state);
  if (!status) return '';
  if (status === 'JOIN_LIST_SUCCESS') {
    return getLocalizationManager().getLocalizedStrings('NSL_joinListSuccessfullyMessage', { listName });
  }
  return getLocalizedConstants()[failures[status] ?? 'PERMANENT_SHARE_DEEP_LINK_GENERIC_ERROR_BANNER_MESSAGE'];
}
