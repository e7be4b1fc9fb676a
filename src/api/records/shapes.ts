// Made by scripts/recordShapes.cjs from the types beside it.
export const shapes = `
TokenRecord: t! access_token refresh_token; n! user_id; t user_email user_nicename user_display_name login_type; 1 tutor_lms_auth
1: t! key secret
2: TokenRecord! token
SignupAnswerRecord: 3 data; t message
3: t user_email
ErrorRecord: t! code; t/t{}! message; z/4 data
4: n status; t details; 5[] errors
5: n id; t! message
6: t! access_token refresh_token
SignupFieldRecord: t id code type label name description display; tz value; t[] member_type
SignupOptionRecord: s id; t key value; t! name
7: 8[]! year
8: t! name
9: 
AccountTabRecord: t! slug name; 10[] children
10: t! slug name
FormFieldRecord: t name label description placeholder headline type; FormOptionRecord[]/t{} options; 11[] subfields
FormOptionRecord: s! value; t! label; t description
11: t! name label value
FormAnswerRecord: FormFieldRecord[] data; t notices; t{} error
DeviceRecord: t! uuid; t secret_key device_token
ActivityRecord: t report_button_text report_type name title post_title content_stripped preview_data link_embed_url link activity_status privacy reacted_names comment_closed_notice feature_media; MediaRecord[] bp_media_ids bp_videos; DocumentRecord[] bp_documents; e/GifAttachment media_gif; n! id user_id; 33 user; ImageSizes user_avatar; t! component type date; RenderedText content; n primary_item_id secondary_item_id; s favorite_count comment_count level_comment_count; nz reacted_id; 34[] reacted_counts; ActivityRecord[] comments; 35[] platform_media; PollRecord[] fx_poll; e/ActivityTopicRecord fx_topic; e/ActivityData activity_data; 39 _embedded
MediaRecord: t report_button_text report_type type title description privacy visibility display_name group_name date_created url download_url full thumb; n! id; n user_id group_id activity_id album_id attachment_id; MediaFileData attachment_data; ItemPermissions user_permissions; 13 _embedded
MediaFileData: t thumb full mime_type length_formatted file large activity_thumb media_theatre_popup; n width height; 12{} sizes; e/MediaMeta meta
12: t! file
MediaMeta: n width height; t mime_type length_formatted file; 12{} sizes
ItemPermissions: n edit_privacy edit_post_privacy
13: MemberRecord[] user; ActivityRecord[] activity; GroupRecord[] group
MemberRecord: n! id; t link name profile_name fullname display_name mention_name user_login user_nicename nicename cover_url friendship_status last_activity registered_date user_email; AvatarUrls avatar_urls; ImageSizes avatar; z/MemberTypeLabel{} member_types; n friendship_id followers following; 16 loggedin_user_permissions; 17 points; PointBadgeRecord[] user_points; RankBadgeRecord[] user_ranks; AchievementBadgeRecord[] user_achievements; n[] course_ids; t[] wish_listed_courses; 20 member_rest
AvatarUrls: t thumb full 24 48 96
ImageSizes: t thumb full
MemberTypeLabel: 14 labels; 15 label_colors
14: t singular_name
15: t color_type color background_color background-color
16: 
17: s point
PointBadgeRecord: s! point; t singular_name plural_name label_position image
RankBadgeRecord: 18 rank; t image
18: t! title; t thumbnail_url
AchievementBadgeRecord: 19[] achievement; t image
19: t! title; t thumbnail_url
20: ImageSizes avatar; t mention_name user_email
GroupRecord: t report_button_text report_type status link last_activity cover_url role plural_role group_type_label; n! id; t! name; RenderedText description; n creator_id parent_id subscribed_id forum; n[] subgroups_id course_ids; s members_count; AvatarUrls avatar_urls; 21[] admins; 22 loggedin_user_permissions; t[] types; e/23 group_type; 25 _embedded
RenderedText: t! rendered; t raw
21: t! fullname; ImageSizes avatar
22: 
23: t[] types; 24[] member_type_join
24: t! name
25: MemberRecord[] user; ForumRecord[] forum
ForumRecord: t report_button_text report_type short_content date_gmt modified_gmt last_active_time; n! id; RenderedText! title; RenderedText content; s total_reply_count total_topic_count; e/ImageSizes featured_media; z/26 group; 27 action_states; 28 user_permission; 29[] sub_forums; 31 _embedded
26: n! id; t! name; AvatarUrls avatar_urls
27: 
28: 
29: n! id; t! title; 30! count
30: s! topic reply
31: MemberRecord[] user; GroupRecord[] group
DocumentRecord: t report_button_text report_type title description filename extension extension_description size svg_icon download_url url privacy visibility display_name group_name group_status date_created date_modified; n! id; t! type; n folder_id count user_id group_id activity_id attachment_id; MediaFileData attachment_data; ItemPermissions user_permissions; 32 _embedded
32: MemberRecord[] user; ActivityRecord[] activity; GroupRecord[] group
GifAttachment: t preview_url video_url
33: n! user_id; t! profile_name
34: n! id count
35: t media_url full
PollRecord: n! id user_id; t! question; t status vote_disabled_date; n total_votes; 36 settings; 37 user_permissions; PollOptionRecord[]! options
36: n duration
37: 
PollOptionRecord: n! id poll_id option_order total_votes user_id; t! option_title; n vote_id; 38 user_data
38: t! username; t user_domain
ActivityTopicRecord: n! topic_id; t! name; t slug permission_type menu_order item_id
ActivityData: n album_id folder_id group_id; t group_name; e/FeaturedImageRecord fx_activity_post_feature_image
FeaturedImageRecord: n! id; n upload_id; t! url; t thumb medium position
39: MemberRecord[] user; TopicRecord[] topic
TopicRecord: t report_button_text report_type short_content date_gmt modified_gmt last_active_time preview_data link_embed_url topic_tags topic_status; n! id; RenderedText! title; RenderedText content; s total_reply_count reply_count voice_count; MediaRecord[] bbp_media bbp_videos; DocumentRecord[] bbp_documents; e/GifAttachment bbp_media_gif; n forum_id; BlockRecord[] content_native; 57 action_states; 58 current_user_permissions; 59 _embedded
BlockRecord: t! type; t render; e/BlockStyle style; e/BlockData/BlockRecord[][] data; t/50/48&49[] content; BlockRecord[] group_blocks quote_blocks coverData; 51[] buttonData; 53[] gallery_item
BlockStyle: e/BlockStyle parent_style; t gradient backgroundColor headerTextColor textColor align; t/40 color; 42 border; 43 focalPoint
40: 41 duotone
41: t! highlights shadows
42: t width; t/t{} radius
43: t! x y
BlockData: t title icon_url src linkSrc file_url caption gallery_caption citation align height poster button_text content_type; BlockSource data_source; DirectorySettings directory_settings; 45[] quick_links; t/t[] url; BlockRecord[] media_text columns; TableRow[]/TableRow{} rows
BlockSource: t route; *{} request_params
DirectorySettings: 44[] filter_options
44: t! name label
45: MenuIconRecord! icon; 46! data
MenuIconRecord: t type id uri uri_active style icon_style box_style color fg_color fill_color tint_color
46: t! title url
TableRow: BlockRecord[]! columns; 47 style
47: t background-color
48: t! data
49: t! type src
50: t src resizer_js_src
51: 52! data; BlockStyle style
52: t button_text url
53: 54! attribute; 56 data
54: t! url; t linkSrc; 55 sizes
55: n width height
56: t item_caption
57: 
58: 
59: MemberRecord[] user author; ForumRecord[] forum; GroupRecord[] group
DetailsRecord: FilterTabRecord{} tabs nav; t{} order_options privacy
FilterTabRecord: t! title; s count; t slug
60: 61! previous
61: n! id; t! type; n primary_item_id; t activity_status; s comment_count
62: s favorite_count; nz reacted_id; t reacted_names; 34[] reacted_counts
ActivityActionRecord: t! feedback; ActivityRecord activity
ActivityCommentsRecord: ActivityRecord[]! comments; s level_comment_count
MentionRecord: t! display_id name; t image
UserReactionRecord: n! id reaction_id; 63! _embedded
63: MemberRecord[]! user
LinkPreviewRecord: t title description; t[] images
64: PollRecord! previous
PollVoteRecord: n! id; 65 _embedded
65: MemberRecord[]! user
66: 
67: PollOptionRecord! previous
PostRecord: n! id; t link date date_gmt author_name comment_status search_content; RenderedText title content excerpt; AccessRecord fx_access; BlockRecord[] content_native; n[] categories; s comments_count; n featured_media; BookmarkState app_bookmark; 68 _embedded
AccessRecord: RestrictMessageRecord restrict_message
RestrictMessageRecord: t source; RestrictContentRecord content
RestrictContentRecord: t title content button_text button_action; s app_page_id iap_product_id
BookmarkState: n bookmark_id; t bookmark_date
68: AuthorRecord[] author; 69[] wp:featuredmedia; CategoryRecord[][] wp:term; CommentRecord[][] replies
AuthorRecord: n! id; t name fullname display_name link; AvatarUrls avatar_urls; ImageSizes avatar
69: t! source_url
CategoryRecord: n! id; t! name; t slug
CommentRecord: t report_button_text report_type date_gmt author_name author_url; n! id post parent; CommentRecord[] children; RenderedText! content; n author; AvatarUrls author_avatar_urls; 70 _embedded
70: AuthorRecord[] author; 71[] up
71: n! id; s! comments_count
ArchiveRecord: s! year
72: CommentRecord! previous
BookmarkRecord: n! id; n item_id; t type
73: BookmarkRecord! previous
74: BookmarkRecord! previous
75: BookmarkRecord! previous
SettingsRecord: t{}{}! languages; t language mp_api_auth_key; 76 config; 77 app_languages_config; FeatureSwitch{} features; 79 app_auth; 81 demo_credentials; 82 app_menu; 84 access_controls; 87 iap; 91 min_supported_version; 92 app_rating; 94 bugs_email; 95 support_email; 96 app_sharing; 97 compatibility; 98 bookmark; 99[] connected_sites; 100 badges; LabelsRecord gamipress; 101 learndash; ListOrderRecord courses course_categories; 102 theme_options; 103 vimeo; BrandingRecord branding; 107 _embedded
76: t language
77: 78{} app_active_languages; t requested_language; t{} languages_strings
78: t! name
FeatureSwitch: 
79: t signup_form; 80 can_request_delete_account
80: 
81: t username password
82: 83 ios android
83: t more_menu_position floating_button_position title_position
84: 85 posts pages app_pages learndash_courses; 86 app; RestrictContentRecord default_restrict_message
85: RestrictMessageRecord restrict_message
86: t restrict_action; s restrict_page_id app_page_id
87: t register_show_products subscribe_message; s terms_page_id; 88 review_version; 89 terms_page; 90 privacy_page
88: t ios android
89: t! title url
90: t! title url
91: s ios android
92: 93 ios android
93: t store_app_id store_app_locale
94: 
95: 
96: t label link
97: t open_link_in
98: 
99: t! label url type
100: t[] points_placement ranks_placement achievements_placement
LabelsRecord: t{} labels permalinks
101: t{} labels permalinks
ListOrderRecord: t order orderby; n[] exclude
102: t body_background custom_js
103: t auth_code
BrandingRecord: 104 styles; 106[]{} fonts; t login_logo login_background_img register_background_img home_screen_logo_v1 drawer_background_img splash_screen_img splash_spinner_color app_icon_ios app_icon_android
104: t{} colors gutenberg_classes; 105{} typography; t authStyle
105: t! family; n scale
106: t! name base64 ext
107: 
MenuRecord: MenuItemRecord[]! tabbar more headerbar; 149 headerbar-action-items
MenuItemRecord: s! id; s menu_id item_id parent_id; t! label type object; t item_type item_slug icon_type; n menu_order; 108 data; MenuIconRecord icon; AccessRecord fx_access; DeepLinkRecord deeplink_data; 148 fx_topic; MenuItemRecord[] section
108: s id; t link parent deeplink_path; n[] iap_products
DeepLinkRecord: t! url action; t namespace tab post_type taxonomy name key login; s item_id id course_id reply_id sub_tab year category; n user_id term_id; n[] iap_products; AccessRecord fx_access; 109 fx_topic; DeepLinkEmbeds _embedded
109: n! id; t! name
DeepLinkEmbeds: ActivityRecord[] activity; MemberRecord[] member user; GroupRecord[] group; TopicRecord[] topic; ForumRecord[] forum; PostRecord[] posts; PageRecord[] pages; AppPageRecord[] app_page; CourseRecord[] course courses; LessonRecord[] lesson; QuizRecord[] quiz; ThreadRecord[] messages; MemberRecord[][] recipients; TutorLessonRecord[] tutor_lesson; TutorQuizRecord[] tutor_quiz; TutorAssignmentRecord[] tutor_assignments
PageRecord: n! id; t link; RenderedText title content; AccessRecord fx_access
AppPageRecord: n! id; RenderedText! title; BlockRecord[]! content; AccessRecord fx_access
CourseRecord: n! id; t link date_gmt materials last_activity_time video course_completion_page; e/LockReason error_message; AccessRecord fx_access; RenderedText! title; 110 content; BlockRecord[] content_native; n author enrolled_members; e/MediaSizes featured_media cover_media; RenderedText price; s progression; e/111 course_status; e/112 certificate; 113[] lessons; n[] access_list categories; MemberRecord[] members; 114 _embedded
LockReason: t code message
110: t rendered short
MediaSizes: t small large
111: t btn_text tooltip
112: t link filename
113: t section_title; n[]! lessons_list
114: MemberRecord[] members; AuthorRecord[] author; (CategoryRecord/CategoryRecord[])[] categories; (QuizRecord/QuizRecord[])[] quizzes; ProductRecord[][] iap_products
QuizRecord: n! id; t link date_gmt materials mode; e/LockReason error_message; AccessRecord fx_access; t/RenderedText! title; RenderedText content; BlockRecord[] content_native; n menu_order; 115 _embedded; QuizSettingsRecord settings; e/118 quiz_resume_activity; f/122[] form
115: AuthorRecord[] author
QuizSettingsRecord: n _timeLimit _formShowPosition; *[] _resultText; 116 _toplistData; 117 _quiz_saving
116: s toplistDataShowLimit toplistDataShowIn
117: n quiz_resume_cookie_send_timer
118: e/QuizResumeRecord data
QuizResumeRecord: e/119 items; 120 main
119: n[] randomOrder
120: (z/QuizReviewEntry)[] reviewBox; nz lastQuestion; n nextQuestion
QuizReviewEntry: 121 item
121: 
122: n! id; t! type fieldname; z/t[] data
ProductRecord: n! product_id; t! product_name; t product_desc product_tagline product_image integration_type app_product_type fxapp_product_type; t[] benefits; StoreListingRecord ios android
StoreListingRecord: t store_product_id store_product_type store_product_status
LessonRecord: n! id; t link date_gmt materials video; e/LockReason error_message; AccessRecord fx_access; RenderedText! title; RenderedText content excerpt; t/BlockRecord[] content_native; n menu_order course next_lesson; e/MediaSizes featured_media; e/123 duration; n[] quizzes topics; e/124 settings; 126 _embedded
123: n min; t cookie_key
124: VideoProgressRecord video; AssignmentUploadRecord assignment_upload
VideoProgressRecord: t shown cookie_key; s shown_after_lesson_video_auto_complete_delay
AssignmentUploadRecord: t[] file_extensions; s file_size_limit; 125 grading_type
125: s upload_limit_count
126: AuthorRecord[] author; CourseRecord[] course; QuizRecord[] quizzes
ThreadRecord: MediaRecord[] bp_media_ids bp_videos; DocumentRecord[] bp_documents; e/GifAttachment media_gif; n! id; n is_group messages_count messages_per_page recipients_count recipients_total_pages recipients_per_page current_user last_sender_id; t group_name date start_date next_messages_timestamp; ImageSizes[] avatar; s unread_count; RecipientRecord{}! recipients; RenderedText message excerpt; f/128 can_send_message; nz message_id; 129 loggedin_user_permissions; MessageRecord[]! messages; 131 _embedded
RecipientRecord: n! user_id; t! name; t user_link; ImageSizes user_avatars; 127 current_user_permissions
127: 
128: t[]{}! errors
129: 
MessageRecord: MediaRecord[] bp_media_ids bp_videos; DocumentRecord[] bp_documents; e/GifAttachment media_gif; n! id thread_id sender_id; 130 sender_data; RenderedText! message; t! date_sent; t display_date group_text group_member_action_type star_link sender_link; RecipientRecord[] group_message_left_join_memebers; n{} recipient_inbox_unread_counts
130: t! sender_name; ImageSizes user_avatars
131: GroupRecord[] group
TutorLessonRecord: n! id course; RenderedText! title; RenderedText content; e/TutorVideoRecord video; e/MediaSizes featured_media; TutorFile[] attachments; AccessRecord fx_access
TutorVideoRecord: t source video_attachment_url video_poster_url video_shortcode_html
TutorFile: n id size_bytes; t! name url; s size; t ext type uploaded_path
TutorQuizRecord: n! id course; RenderedText! title; RenderedText content; AccessRecord fx_access; 132 quiz_info; 134 settings; 136 quiz_activity; TutorQuizQuestion[] quiz_question_ans
132: n total_questions; 133 quiz_time; s passing_grade
133: n! value; t! type
134: s attempts_allowed passing_grade short_answer_characters_limit open_ended_answer_characters_limit; t feedback_mode question_layout_view; 135 time_limit
135: s! time_value; t! time_type
136: s attempts_allowed; n attempted_count; TutorAttemptRecord[] quiz_attempts
TutorAttemptRecord: n! attempt_id quiz_id; t! attempt_status attempt_started_at; tz attempt_ended_at; s! total_questions total_marks earned_marks; s total_answered_questions; n correct_answer incorrect_answer
TutorQuizQuestion: 137! question; 139[]! answers
137: n! question_id; t! question_type question_title; t question_description; s question_mark; 138 question_settings
138: 
139: n! answer_id; t! answer_title; t answer_view_format; e/140 image_data
140: t image_url
TutorAssignmentRecord: n! id; n course is_submitting; RenderedText! title; RenderedText content; AccessRecord fx_access; 141[] attachments; e/142 submit_info; 143 settings; 145 my_assignment; e/146 results; e/147 instructor_note
141: n! id; t! name attachment_url; t file_size
142: n comment_ID; t comment_content comment_date_readable
143: s allowed_upload_files file_upload_limit total_mark pass_mark; 144 time_duration
144: s! value; t! time; nt deadline
145: t result submitted_content; TutorFile[] attached_files
146: n submit_id; s max_mark pass_mark given_mark; t is_reviewed_by_instructor
147: t instructor_note is_reviewed_by_instructor
148: n! id; t! name
149: 150{} icons; n order
150: MenuIconRecord! icon
SiteRecord: s! blog_id; t! siteurl blogname; t home_screen_logo_v1 app_splash
BatchAnswerRecord: 151[]! responses
151: n! status
DirectoryItemRecord: n! id; t link thumbnail; 152 avatar; s comments; BookmarkState app_bookmark
152: t! name full
153: t! slug name
PusherDataRecord: t! alien_hash; n{}! pusher_thread_ids; n[]/n{}! group_thread_ids
154: t! auth
GifListRecord: 155[]! data; 158! pagination
155: t! id title; 156! images
156: 157! fixed_height fixed_height_small fixed_height_still fixed_height_small_still
157: t! url; t mp4
158: n! offset count total_count
VimeoRecord: 160/159[] download; 161 pictures
159: n width; t! link
160: t link
161: t base_link
162: ForumRecord! data
163: n! id
ReplyRecord: t report_button_text report_type short_content preview_data link_embed_url date_gmt status; MediaRecord[] bbp_media bbp_videos; DocumentRecord[] bbp_documents; e/GifAttachment bbp_media_gif; n! id parent; n reply_to depth; RenderedText title content; 164 action_states; 165 current_user_permissions; 166 _embedded
164: 
165: 
166: MemberRecord[]! user
167: n! id
168: n! id
GroupTypeRecord: t! name; 169! labels
169: t! name
170: NavTabRecord[]! tabs
NavTabRecord: t! id title; t link; 171[] children
171: t! id; t title link
172: GroupRecord! previous
GroupMembershipRecord: n id; 173 _embedded
173: GroupRecord[] group
GroupMemberRecord: n! id; t link name profile_name fullname display_name mention_name user_login user_nicename nicename cover_url friendship_status last_activity registered_date user_email role plural_role date_modified; AvatarUrls avatar_urls; ImageSizes avatar; z/MemberTypeLabel{} member_types; n friendship_id followers following; 16 loggedin_user_permissions; 17 points; PointBadgeRecord[] user_points; RankBadgeRecord[] user_ranks; AchievementBadgeRecord[] user_achievements; n[] course_ids; t[] wish_listed_courses; 20 member_rest
AvatarAnswerRecord: t thumb full warning
CoverAnswerRecord: t! image; t warning
GroupInviteRecord: n! id user_id group_id; RenderedText message; t date_modified; 174 _embedded
174: MemberRecord[] inviter; GroupRecord[] group
GroupRequestRecord: n! id user_id; n group_id; 175 _embedded
175: MemberRecord[]! user; GroupRecord[] group
CourseCategoryRecord: n! id; t! name; MediaSizes icon; n[]! courses
CourseTreeRecord: 176[]! prenext; TreeLesson[]! lessons; TreeQuiz[] quiz
176: n! id parent; t! type
TreeLesson: n! id; t! title; e/LockReason error_message; TreeQuiz[] quiz; n progression; TreeTopic[] topics
TreeQuiz: n! id; t! title; e/LockReason error_message
TreeTopic: n! id; t! title; e/LockReason error_message; TreeQuiz[] quiz
CertificateRecord: t link filename type date; RenderedText! title
QuizAttemptRecord: 177! quiz; t! Date; n! result score count awarded_points possible_points
177: t! post_title
LearnTopicRecord: n! id lesson; t link date_gmt materials video; e/LockReason error_message; AccessRecord fx_access; RenderedText! title; RenderedText content excerpt; t/BlockRecord[] content_native; n menu_order course next_topic; e/MediaSizes featured_media; e/123 duration; n[] quizzes; e/124 settings; 178 _embedded
178: AuthorRecord[] author; LessonRecord[] lesson; CourseRecord[] course; QuizRecord[] quizzes; LearnTopicRecord[] next_topic
AssignmentRecord: n! id; RenderedText! title; 179 assignment_status; s comments_count; t file_link; n lesson topic
179: t! status label
180: AssignmentRecord! previous
181: CommentRecord! previous
QuizQuestionRecord: n! id index; RenderedText title; BlockRecord[] title_native; t hint category gradedType; n points; t! question_type; (QuizOption/182&183[])[] options; QuizOption[] options_1; e/184 resume_data
QuizOption: t! title; t value; n pos
182: t! type value
183: t! type; t[]! value
184: 
QuizVerdictRecord: t message; *[] sentItems possibleItems; f/f[] sentItemsCorrect
QuizResultRecord: QuizVerdictRecord{}! answers; n! result; n average_result passing_percentage time awarded_points possible_points; t message; 185[] cats; e/FileLink certificate
185: t! name; n! result
FileLink: t link filename
QuizUploadRecord: t! filelink filename
LeaderboardRecord: t! name date; n! point result
AlbumRecord: n! id; t! title; n user_id group_id; t date_created privacy user_email display_name user_nicename; s parent; 186 media
186: MediaRecord[]! medias; s! total_media total_video
AlbumAnswerRecord: AlbumRecord! album
187: AlbumRecord! previous
MediaDeletedRecord: MediaRecord[]! previous; (f/188){} deleted
188: t[]{} errors
PosterRecord: n! attachment_id; ImageSizes! url
UploadRecord: n! upload_id; t! upload; t upload_thumb thumb name url msg_url vid_msg_url ext
DocumentUploadRecord: n! id; t! name; t url full uri svg_icon extension size type text
189: FeaturedImageRecord! previous
FolderTreeRecord: n! id; t! title; s! parent
190: DocumentRecord! previous
MpSettingsRecord: s courses-per-page; t courses-sort-order courses-sort-order-direction; 191 active_addons
191: 
MpCourseRecord: n! id; t! title; t url status content excerpt thumbnail_url date_gmt modified_gmt score certificate_url certificates_enable show_answers show_results require_previous lesson_title; BlockRecord[] content_native; 192 author; 193[] categories; 194[] tags; t/MpResourcesRecord resources; 198 fxapp_products; 201 _embedded
192: n! id; t avatar display_name username
193: t! name
194: t! name
MpResourcesRecord: 195! sections; 197{}! items
195: 196 downloads links custom
196: t! id label; t[]! items
197: t url title label filetype content; n filesize
198: n[] fxapp_product_ids; 199 ios; 200 android
199: 
200: 
201: ProductRecord[][] iap_products
MpAuthorRecord: n! author_id; t! name
MpSectionsRecord: 202[]! sections
202: n! id; t! title; MpCurriculumItem[] lessons
MpCurriculumItem: n! id; t! title type
203: n id; t title url status content excerpt thumbnail_url date_gmt modified_gmt score certificate_url certificates_enable show_answers show_results require_previous lesson_title; BlockRecord[] content_native; 192 author; 193[] categories; 194[] tags; t/MpResourcesRecord resources; 198 fxapp_products; 201 _embedded
204: n id; t title url status content excerpt thumbnail_url date_gmt modified_gmt score certificate_url certificates_enable show_answers show_results require_previous lesson_title; BlockRecord[] content_native; 192 author; 193[] categories; 194[] tags; t/MpResourcesRecord resources; 198 fxapp_products; 201 _embedded
MpLessonRecord: n! id; t! title; t url status content excerpt thumbnail_url date_gmt; BlockRecord[] content_native
205: n id; t title url status content excerpt thumbnail_url date_gmt; BlockRecord[] content_native
206: n id; t title url status content excerpt thumbnail_url date_gmt; BlockRecord[] content_native
MpQuizRecord: n! id; t! title; t url status content excerpt thumbnail_url date_gmt score score_summary passing_score_unit failed_message; BlockRecord[] content_native; MpQuestionRecord[]! questions; 208[] answers; e/209 attempt; n attempt_id; s passing_score retake_limit
MpQuestionRecord: n! id; t! text type; t feedback; t[] options; t/t[] answer; e/207 settings
207: s min max; t lowLabel highLabel
208: n! question_id; t answer
209: n! id; t! status; s attempts points_awarded
210: n id attempt_id; t title url status content excerpt thumbnail_url date_gmt score score_summary passing_score_unit failed_message; BlockRecord[] content_native; MpQuestionRecord[] questions; 208[] answers; e/209 attempt; s passing_score retake_limit
211: n id attempt_id; t title url status content excerpt thumbnail_url date_gmt score score_summary passing_score_unit failed_message; BlockRecord[] content_native; MpQuestionRecord[] questions; 208[] answers; e/209 attempt; s passing_score retake_limit
MpAssignmentRecord: n! id; t! title type; t url status content excerpt thumbnail_url date_gmt score score_summary; BlockRecord[] content_native; n section_id; s lesson_order essay_min_chars essay_max_chars points_possible; t[] file_type; e/212 submission
212: t feedback finished_at submission_date assignment_content assignment_url; s bonus_points points_awarded points_possible score; n id
213: n id section_id; t title url status content excerpt thumbnail_url date_gmt score score_summary type; BlockRecord[] content_native; s lesson_order essay_min_chars essay_max_chars points_possible; t[] file_type; e/212 submission
214: n id section_id; t title url status content excerpt thumbnail_url date_gmt score score_summary type; BlockRecord[] content_native; s lesson_order essay_min_chars essay_max_chars points_possible; t[] file_type; e/212 submission
215: n id section_id; t title url status content excerpt thumbnail_url date_gmt score score_summary type; BlockRecord[] content_native; s lesson_order essay_min_chars essay_max_chars points_possible; t[] file_type; e/212 submission
MpGradeRecord: n! id; t! title; MpWorkRecord attempt submission
MpWorkRecord: t feedback finished_at submission_date; s bonus_points points_awarded points_possible score
MemberSearchFormRecord: s id; SignupFieldRecord[] fields
UserRecord: n! id; t link name profile_name fullname display_name mention_name user_login user_nicename nicename cover_url friendship_status last_activity registered_date user_email; AvatarUrls avatar_urls; ImageSizes avatar; z/MemberTypeLabel{} member_types; n friendship_id followers following; 16 loggedin_user_permissions; 17 points; PointBadgeRecord[] user_points; RankBadgeRecord[] user_ranks; AchievementBadgeRecord[] user_achievements; n[] course_ids; t[] wish_listed_courses; 20 member_rest; 216 platform_user
216: n id friendship_id followers following; t link name profile_name fullname display_name mention_name user_login user_nicename nicename cover_url friendship_status last_activity registered_date user_email; AvatarUrls avatar_urls; ImageSizes avatar; z/MemberTypeLabel{} member_types; 16 loggedin_user_permissions; 17 points; PointBadgeRecord[] user_points; RankBadgeRecord[] user_ranks; AchievementBadgeRecord[] user_achievements; n[] course_ids; t[] wish_listed_courses; 20 member_rest
217: NavTabRecord[]! tabs
MemberTypeRecord: t! name; 218 labels
218: t singular_name
ProfileGroupRecord: n! id; t! name; ProfileFieldRecord[] fields
ProfileFieldRecord: n! id; t! name type; t alternate_name allow_custom_visibility visibility_level; RenderedText description; 219/ProfileOptionRecord[] options; 221 data; 222[] repeater_data
ProfileOptionRecord: s! id; t! name; t value icon
219: 220[]! year
220: t! name
221: ProfileValueRecord value
ProfileValueRecord: t/t[] raw; t rendered; t[]/t{} unserialized
222: n! id; ProfileValueRecord! value; t! visibility_level
ProfileUpdateRecord: ProfileGroupRecord[]! data; f/223{}! updated
223: t/t{}! message
ProfileSetRecord: ProfileGroupRecord! data; 224{} error
224: t! message
MemberActionRecord: MemberRecord! data
FriendshipRecord: n! id initiator_id; n friend_id
PresenceRecord: n! id; t! status
ReportFormRecord: 225[]! options
225: t! name value; t description show_when
ReportAnswerRecord: t! item_type; s! item_id; 226 _embedded
226: MemberRecord[] user; ReportedItem[] activity media document comment reply topic forum group
ReportedItem: t report_button_text report_type; n! id
BlockedMemberRecord: n! id; t! last_updated; 227 _embedded
227: MemberRecord[] user
228: BlockedMemberRecord! previous
EmailInviteRecord: n! id; t! name email date
EmailInviteAnswerRecord: t failed exists; EmailInviteRecord[] data
ValueLabelRecord: t! value label
229: EmailInviteRecord! previous
AchievementRecord: n! id; RenderedText! title; RenderedText content; t image points_type; s points; e/230 settings
230: 
PointsRecord: n! id; RenderedText! title; RenderedText content; t image points_type label_position singular_name plural_name; s points; e/230 settings
NotificationRecord: n! id is_new; t! date; t object component action title link_url; n object_id user_id; RenderedText! description; ImageSizes avatar_urls; 231 user; e/232 rest_actions; 233 _embedded
231: n! id; t! name
232: t! status; RestActionRecord accept reject
RestActionRecord: t! endpoint method
233: (MemberRecord/MemberRecord[])[] user
234: NotificationRecord! previous
PushSettingsRecord: t! label; 235{}! settings
235: t! label; t topic
SubscriptionTypeRecord: t! type label; n! count
SubscriptionRecord: n! id item_id; t! type title; ImageSizes icon; t link parent_html description_html; 236 _embedded
236: ForumRecord[] forum; TopicRecord[] topic
237: SubscriptionRecord! previous
238: MediaRecord[] bp_media_ids bp_videos; DocumentRecord[] bp_documents; e/GifAttachment media_gif; n id is_group messages_count messages_per_page recipients_count recipients_total_pages recipients_per_page current_user last_sender_id; t group_name date start_date next_messages_timestamp; ImageSizes[] avatar; s unread_count; RecipientRecord{} recipients; RenderedText message excerpt; f/128 can_send_message; nz message_id; 129 loggedin_user_permissions; MessageRecord[] messages; 131 _embedded
239: ThreadRecord[]! data
240: ThreadRecord! previous
RecipientSearchRecord: s! id; t! text; t image
OrderRecord: s! order_id; t store_product_id order_status; s fxapp_product_id transaction_date_ms
TutorSettingsRecord: t course_completion_process course_archive_filter_sorting course_permalink_base hide_quiz_details quiz_when_time_expires; *{} supported_course_filters
TutorCourseRecord: n! id; t link date_gmt modified_gmt course_validity certificate_url level; RenderedText! title; RenderedText content; e/MediaSizes featured_media; e/241 enrolled; TutorPerson author_data; TutorPerson[] instructors; n total_enrolled; e/243 duration; 244 progression; *{} price; 245{} tabs; 246 ratings; 247 ratings_settings; e/248 buttons; e/249 additional_info; 250[] course_prerequisite; AccessRecord fx_access; 251 _embedded
241: 242 enrolled_data
242: t post_date_gmt
TutorPerson: s! id; t! name; t avatar
243: s hours minutes
244: n! completed_percent completed_count total_count
245: t! title
246: n! rating_count rating_sum; s! rating_avg
247: 
248: 
249: TutorVideoRecord video; t[]/t{} material benefits requirements target_audience
250: n! id; t thumb; t! title
251: CategoryRecord[][] tags categories; ProductRecord[][] iap_products
TutorContentRecord: 252[]! topics
252: n! id; t! title; TutorContentItem[]! children
TutorContentItem: n! id; t! title type; t result
TutorGradebookRecord: 253 final_grade; TutorGradeRecord[]! grades
253: t! gradename color; s gradepoint_only gradescale
TutorGradeRecord: n! gradebook_id; t! result_for title; s earned_grade_point grade_point; t grade_name grade_config; n course_id quiz_id assignment_id
254: TutorAnnouncementRecord[]! data
TutorAnnouncementRecord: n! ID; t! post_title post_content date author_name; t author_avatar
TutorReviewsRecord: 255! data
255: s! rating_avg; n! rating_count; 256! count_by_value; TutorReviewRecord[]! reviews my_reviews
256: n! 1 2 3 4 5
TutorReviewRecord: s! comment_ID rating user_id; t! comment_content comment_date comment_status comment_author; t user_avatar
TutorCommentRecord: n! id; t! author date; t author_avatar; RenderedText! content; TutorCommentRecord[] replies
TutorAttemptResultRecord: 257! type; t! title given_answer correct_answer result; t explanation
257: t! name
TutorQuestionRecord: n! id course_id user_id; t! created_at_gmt display_name; t question_content answer_content user_avatar; s answer_count
TutorNotificationRecord: n! ID; t! title status created_at_readable; t content; n post_id
AfterAjaxRecord: t! hash; StoredMessageRecord! message; n{}! recipient_inbox_unread_counts; n! thread_id
StoredMessageRecord: n! id sender_id; t! content date excerpt; t sender_name sender_link sender_avatar star_link display_date; GifAttachment gif; LiveMediaRecord[] media video; LiveDocumentRecord[] document
LiveMediaRecord: nt! id; t title full thumbnail ext vid_ids_fake privacy; nt attachment_id; n width height message_id thread_id
LiveDocumentRecord: nt! id; nt attachment_id; t title document_title filename url full extension extension_description size svg_icon type
LiveMessageRecord: t content sender_name sender_link sender_avatar display_date excerpt date; GifAttachment gif; LiveMediaRecord[] media video; LiveDocumentRecord[] document; n! id thread_id sender_id; t! hash
`;

/** By the name of the endpoint. */
export const answers = `
login: TokenRecord&2
socialLogin: TokenRecord&2
register: SignupAnswerRecord&ErrorRecord
verifySignup: SignupAnswerRecord&ErrorRecord
verifyCode: TokenRecord
resetToken: 6
getSignupFields: SignupFieldRecord[]
getMemberPermissions: 9
getAccountSettingsTabs: AccountTabRecord[]
getAccountSettings: FormFieldRecord[]
updateAccountSettings: FormAnswerRecord
registerPushToken: DeviceRecord
registerDevice: DeviceRecord
updateDevice: DeviceRecord
fetchActivitiesFull: ActivityRecord[]
fetchActivities: ActivityRecord[]
fetchActivityFull: ActivityRecord
activitiesDetails: DetailsRecord
newActivity: ActivityRecord
updateActivity: ActivityRecord
deleteActivity: 60
favoriteActivity: 62
pinActivity: ActivityActionRecord
commentStatusActivity: ActivityActionRecord
notificationStatusActivity: ActivityActionRecord
replyToActivity: ActivityCommentsRecord
fetchActivityComments: ActivityCommentsRecord
updateActivityComment: ActivityRecord
fetchMentions: MentionRecord[]
fetchUserReactions: UserReactionRecord[]
getPreviewData: LinkPreviewRecord
createPoll: PollRecord
updatePoll: PollRecord
deletePoll: 64
updatePollOptionVote: 66/PollVoteRecord[]
addPollOption: PollOptionRecord
deletePollOption: 67
fetchOptionVotes: PollVoteRecord[]
fetchActivityTopics: ActivityTopicRecord[]
createGroupTopic: ActivityTopicRecord
updateGroupTopic: ActivityTopicRecord
reorderGroupTopics: ActivityTopicRecord[]
getBlogsFull: PostRecord[]
getBlogs: PostRecord[]
getPostFull: PostRecord
getBlogCategories: CategoryRecord[]
getBlogCreationTimeData: ArchiveRecord[]
getSingleBlogRelatedPosts: PostRecord[]
getSingleComments: CommentRecord[]
createComment: CommentRecord
deleteComment: 72
getBookmarks: BookmarkRecord
getBookmark: BookmarkRecord
deleteBookmark: 73
deleteBookmarks: 74[]
addNewBookmark: BookmarkRecord
batchUpdateBookmarks: BookmarkRecord&75[]
loadSettings: SettingsRecord
getAppMenu: MenuRecord
getSites: SiteRecord[]
getFenwixAppSites: SiteRecord[]
batchRequest: BatchAnswerRecord
bulkResources: DeepLinkRecord[]
getAppPageData: AppPageRecord
getPageData: PageRecord[]
fetchDirectortBlockList: DirectoryItemRecord[]
fetchDirectortBlockFilter: 153[]{}
getPusherSettings: PusherDataRecord
authorizeLiveChannel: 154
getGifs: GifListRecord
searchGifs: GifListRecord
getVimeoInfo: VimeoRecord
fetchForumsFull: ForumRecord[]
fetchForums: ForumRecord[]
fetchForum: ForumRecord
subscribeForum: 162
fetchTopicsFull: TopicRecord[]
fetchTopics: TopicRecord[]
fetchTopic: TopicRecord
getTopic: TopicRecord
newTopic: TopicRecord
updateTopic: TopicRecord
topicAction: TopicRecord
mergeTopic: 163
getRelatedTopics: TopicRecord[]
fetchRepliesFull: ReplyRecord[]
fetchReplies: ReplyRecord[]
newReply: ReplyRecord
updateReply: ReplyRecord
replyAction: ReplyRecord
splitReply: 167
moveReply: 168
fetchSocialGroupsFull: GroupRecord[]
fetchSocialGroups: GroupRecord[]
groupsDetails: DetailsRecord
getGroupTypes: GroupTypeRecord[]
fetchGroup: GroupRecord
socialGroupTabRequest: 170
groupsSettings: FormFieldRecord[]
updateGroupsSettings: FormAnswerRecord
createGroup: GroupRecord
editGroupGeneral: GroupRecord
deleteGroup: 172
joinGroup: GroupMembershipRecord
leaveGroup: GroupMembershipRecord
updateGroupMember: GroupMemberRecord
fetchGroupMembersFull: GroupMemberRecord[]
uploadGroupImage: AvatarAnswerRecord
uploadGroupCover: CoverAnswerRecord
getGroupPhoto: AvatarAnswerRecord
getGroupCover: CoverAnswerRecord
fetchGroupInvitesFull: GroupInviteRecord[]
groupInviteCreate: GroupInviteRecord[]
groupInviteModify: GroupMembershipRecord
fetchGroupRequestsFull: GroupRequestRecord[]
fetchGroupRequests: GroupRequestRecord[]
groupRequestCreate: GroupRequestRecord
groupRequestModify: GroupMembershipRecord
getCoursesFull: CourseRecord[]
getCourses: CourseRecord[]
getMyCourses: CourseRecord[]
getCategoriesWithCoursesFull: CourseCategoryRecord[]
getCategoriesWithCourses: CourseCategoryRecord[]
getSingleCourse: CourseRecord
getCourseDetails: CourseTreeRecord
getCourseMembers: MemberRecord[]
getMyCertificates: CertificateRecord[]
getResults: QuizAttemptRecord[]
getLessons: LessonRecord[]
getLessonsOfCourse: LessonRecord[]
getLesson: LessonRecord
completeLesson: LessonRecord
getTopics: LearnTopicRecord[]
loadTopicsOfLesson: LearnTopicRecord[]
getSingleTopic: LearnTopicRecord
completeTopic: LearnTopicRecord
fetchAssignments: AssignmentRecord[]
uploadAssignment: AssignmentRecord
deleteAssignment: 180
getAssignmentSingleComments: CommentRecord[]
createAssignmentComment: CommentRecord
deleteAssignmenComment: 181
getQuiz: QuizRecord
startQuiz: QuizQuestionRecord[]
checkAnswer: QuizVerdictRecord
completeQuiz: QuizResultRecord
uploadQuestionFile: QuizUploadRecord
getLeaderBoard: LeaderboardRecord[]
getPhotos: MediaRecord[]
getAlbums: AlbumRecord[]
getAlbumMedia: AlbumRecord
createAlbum: AlbumAnswerRecord
updateAlbum: AlbumAnswerRecord
deleteAlbum: 187
createPhotos: MediaRecord[]
moveMedia: MediaRecord[]
updateMedia: MediaRecord
deletePhoto: MediaDeletedRecord
getGlobalPhotosDetails: DetailsRecord
postPhotos: MediaRecord[]
getVideos: MediaRecord[]
getVideo: MediaRecord
createVideos: MediaRecord[]
updateVideo: MediaRecord
deleteVideo: MediaDeletedRecord
getGlobalVideosDetails: DetailsRecord
getVideoThumbnails: PosterRecord[]
updateVideoPoster: PosterRecord[]
deleteVideoThumbnail: PosterRecord[]
uploadMedia: UploadRecord
uploadFXPlatformMedia: UploadRecord
uploadFXPlatformVideo: UploadRecord
uploadFeaturedImage: FeaturedImageRecord
uploadDocument: DocumentUploadRecord
deleteFeaturedImage: 189
fetchDocumentsFull: DocumentRecord[]
getFolder: DocumentRecord
documentsTree: FolderTreeRecord[]
documentsDetails: DetailsRecord
createDocument: DocumentRecord
updateDocument: DocumentRecord
deleteDocument: 190
getMpLmsSettings: MpSettingsRecord
mpFetchCourse: MpCourseRecord[]
mpFetchCourseCategories: CategoryRecord[]
mpFetchCourseAuthor: MpAuthorRecord[]
mpFetchSingleCourse: MpCourseRecord
mpFetchCourseTree: MpSectionsRecord
mpFetchCourseGroups: GroupRecord[]
mpStartCourse: 203
mpCompleteCourse: 204
mpFetchSingleLesson: MpLessonRecord
mpSingleLessonStart: 205
mpSingleLessonComplete: 206
mpFetchSingleQuiz: MpQuizRecord
mpStartQuiz: 210
mpSubmitQuiz: 211
mpFetchSingleAssignment: MpAssignmentRecord
mpSingleAssignmentStart: 213
mpSingleAssignmentComplete: 214
mpDeleteSingleAssignmentSubmisstionDelete: 215
mpFetchQuizGrade: MpGradeRecord[]
mpFetchAssignmentGrade: MpGradeRecord[]
fetchMembersFull: MemberRecord[]
fetchMembers: MemberRecord[]
membersDetails: DetailsRecord
fetchMembersAdvancedSearchForm: MemberSearchFormRecord
getMember: MemberRecord
getUser: UserRecord
getUsers: UserRecord[]
updateUser: UserRecord
getProfileTabs: 217
getProfileTypes: MemberTypeRecord[]
xProfileFields: ProfileGroupRecord[]
xProfileFieldsEdit: ProfileUpdateRecord
addRepeater: ProfileSetRecord
deleteRepeater: ProfileSetRecord
reorderRepeaters: ProfileSetRecord
uploadProfileImage: AvatarAnswerRecord
uploadProfileCover: CoverAnswerRecord
getProfilePhoto: AvatarAnswerRecord
followMember: MemberActionRecord
fetchFriendRequests: FriendshipRecord[]
friendRequestCreate: FriendshipRecord
updateUserPresence: PresenceRecord[]
getReportCategories: ReportFormRecord[]
postReport: ReportAnswerRecord
getBlockedUsers: BlockedMemberRecord[]
blockUser: BlockedMemberRecord
unblockUser: 228
getEmailInvites: EmailInviteRecord[]
sendEmailInvite: EmailInviteAnswerRecord
getEmailInvitesProfileTypes: ValueLabelRecord[]
revokeEmailInvite: 229
getAchievements: AchievementRecord[]
fetchRanks: AchievementRecord[]
fetchPoints: PointsRecord[]
fetchNotifications: NotificationRecord[]
fetchNotificationsDepricated: NotificationRecord[]
bulkReadNotifications: NotificationRecord[]
fetchNotification: NotificationRecord
markNotification: NotificationRecord
deleteNotification: 234
getNotificationSubscriptions: PushSettingsRecord[]
updateNotificationSubscriptions: PushSettingsRecord[]
getNotificationSubscriptions_depricated: PushSettingsRecord[]
updateNotificationSubscriptions_depricated: PushSettingsRecord[]
getNotificationSubscriptionTypes: SubscriptionTypeRecord[]
getNotificationSubscriptionsByType: SubscriptionRecord[]
setNewSubscription: SubscriptionRecord
removeNotificationSubscription: 237
fetchMessagesFull: ThreadRecord[]
fetchMessages: ThreadRecord[]
fetchThread: ThreadRecord
searchThread: 238
newMessage: ThreadRecord
newGroupMessage: 239
threadAction: ThreadRecord
deleteThread: 240
searchRecipients: RecipientSearchRecord[]
createOrder: OrderRecord
purchase: OrderRecord
refreshOrder: OrderRecord
getOrders: OrderRecord[]
getProducts: ProductRecord[]
getProductsByIds: ProductRecord[]
getProductsForItem: ProductRecord[]
getTutorSettings: TutorSettingsRecord
getTutorCourses: TutorCourseRecord[]
getSingleTutorCourses: TutorCourseRecord
getTutorCourseContent: TutorContentRecord
getTutorCourseResources: TutorFile[]
getTutorCourseCategory: CategoryRecord[]
getTutorCourseTag: CategoryRecord[]
getTutorCourseGrade: TutorGradebookRecord
getTutorCourseAnnouncement: 254
getCourseRating: TutorReviewsRecord
getTutorSingleLesson: TutorLessonRecord
getTutorLessonComments: TutorCommentRecord[]
postTutorLessonComment: TutorCommentRecord
getTutorSingleQuiz: TutorQuizRecord
startTutorQuiz: TutorQuizRecord
getTutorAttemptDetails: TutorAttemptResultRecord[]
getTutorSingleAssignment: TutorAssignmentRecord
getTutorStartAssignment: TutorAssignmentRecord
postTutorAssignment: TutorAssignmentRecord
getTutorCourseQnAQuestions: TutorQuestionRecord[]
getTutorCourseQnAAnswers: TutorQuestionRecord[]
postCourseQnAQuestion: TutorQuestionRecord
postCourseQnAAnwser: TutorQuestionRecord
getTutorNotifications: TutorNotificationRecord[]
`;
