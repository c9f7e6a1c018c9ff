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

const { UPDATE_SHARE_STATUS, DELETE_LINK, DELETE_LIST_COLLABORATOR, ADD_LIST_COLLABORATOR } = SHARE_LIST_OPERATIONS;

const sharingLink = {
  className: 'UpdateShareLinkStatusActivity',
  operation: UPDATE_SHARE_STATUS,
  completion: taking(isShareableInfoListMetadata, updateShareStatusComplete),
};
const turningLinksOff = {
  className: 'DeleteShareLinkActivity',
  operation: DELETE_LINK,
  completion: taking(isShareableInfoListMetadata, deleteLinkComplete),
};
const removingCollaborator = {
  className: 'DeleteListCollaboratorActivity',
  operation: DELETE_LIST_COLLABORATOR,
  completion: taking(isCollaboratorInfoListMetadata, deleteListCollaboratorsComplete),
};
const joining = {
  className: 'AddListCollaboratorActivity',
  operation: ADD_LIST_COLLABORATOR,
  completion: taking(isCollaboratorInfoListMetadata, addListCollaboratorsComplete),
};

/** Marks the link to a list as shared. */
export class UpdateShareLinkStatusActivity extends SharingWrite {
  constructor(tools: SdkTools, ...values: SharingValues) {
    super(tools, sharingLink, values);
  }
}

/** Turns the links to a list off. */
export class DeleteShareLinkActivity extends SharingWrite {
  constructor(tools: SdkTools, ...values: SharingValues) {
    super(tools, turningLinksOff, values);
  }
}

/** Removes a collaborator, or leaves somebody else's list. */
export class DeleteListCollaboratorActivity extends SharingWrite {
  constructor(tools: SdkTools, ...values: SharingValues) {
    super(tools, removingCollaborator, values);
  }
}

/** Joins somebody else's list. */
export class AddListCollaboratorActivity extends SharingWrite {
  constructor(tools: SdkTools, ...values: SharingValues) {
    super(tools, joining, values);
  }

  override outlivesItsCaller() {
    return false;
  }
}
