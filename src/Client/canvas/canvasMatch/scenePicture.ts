/** The picture that shows goods in a room: without a background, where there is one. */
export const scenePicture = ({
  SceneImgUrl,
  ImgWebUrl,
}: {
  SceneImgUrl?: string
  ImgWebUrl?: string
}): string => SceneImgUrl || ImgWebUrl || ''
