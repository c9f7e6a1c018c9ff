import type { SdkTools } from '~/sdk/config/tools';
import type { ListContainer } from '~/sdk/model/lists';
import { isCollaboratorInfoListMetadata, isShareableInfoListMetadata, type ListMetadata } from '~/sdk/model/metadata';
import {
  addListCollaboratorsComplete,
  deleteLinkComplete,
  deleteListCollaboratorsComplete,
  updateShareStatusComplete,
} from '~/sdk/state/listActions';
import { SHARE_LIST_OPERATIONS, type SharingValues, SharingWrite } from './sharingWrite';

/** Hands the answer's first entry of a kind to an action. */
const taking =
  <Entry extends ListMetadata, Action>(
    isEntry: (entry: ListMetadata) => entry is Entry,
    complete: (listId: string, entry: Entry) => Action,
  ) =>
  ({ listInfo, listMetadata }: ListContainer) => {
    const entry = listMetadata?.find(isEntry);
    return entry && complete(listInfo.listId, entry);
  };

/** Marks the link to a list as shared. */
export class UpdateShareLinkStatusActivity extends SharingWrite {
  constructor(tools: SdkTools, ...values: SharingValues) {
    const completion = taking(isShareableInfoListMetadata, updateShareStatusComplete);
    super(
      tools,
      { className: 'UpdateShareLinkStatusActivity', operation: SHARE_LIST_OPERATIONS.UPDATE_SHARE_STATUS, completion },
      values,
    );
  }
}

/** Turns the links to a list off. */
export class DeleteShareLinkActivity extends SharingWrite {
  constructor(tools: SdkTools, ...values: SharingValues) {
    const completion = taking(isShareableInfoListMetadata, deleteLinkComplete);
    super(
      tools,
      { className: 'DeleteShareLinkActivity', operation: SHARE_LIST_OPERATIONS.DELETE_LINK, completion },
      values,
    );
  }
}

/** Removes a collaborator, or leaves somebody else's list. */
export class DeleteListCollaboratorActivity extends SharingWrite {
  constructor(tools: SdkTools, ...values: SharingValues) {
    const completion = taking(isCollaboratorInfoListMetadata, deleteListCollaboratorsComplete);
    const operation = SHARE_LIST_OPERATIONS.DELETE_LIST_COLLABORATOR;
    super(tools, { className: 'DeleteListCollaboratorActivity', operation, completion }, values);
  }
}

/** Joins somebody else's list. */
export class AddListCollaboratorActivity extends SharingWrite {
  constructor(tools: SdkTools, ...values: SharingValues) {
    const completion = taking(isCollaboratorInfoListMetadata, addListCollaboratorsComplete);
    super(
      tools,
      { className: 'AddListCollaboratorActivity', operation: SHARE_LIST_OPERATIONS.ADD_LIST_COLLABORATOR, completion },
      values,
    );
  }

  override outlivesItsCaller() {
    return false;
  }
}
